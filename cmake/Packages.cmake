find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)

function(system_package target)
  pkg_check_modules(${target} REQUIRED IMPORTED_TARGET GLOBAL ${ARGN})
endfunction()

system_package(Sdl sdl2)
system_package(SdlImage SDL2_image)
system_package(Epoxy epoxy)
system_package(Freetype freetype2)
system_package(Harfbuzz harfbuzz)
system_package(Fontconfig fontconfig)
system_package(Icu icu-uc icu-i18n)
system_package(Curl libcurl)
system_package(Crypto libcrypto)
system_package(Pcre libpcre2-8)

# Debian's package of the walking libraries brings no description file.
add_library(Recast INTERFACE)
target_include_directories(Recast SYSTEM INTERFACE /usr/include/recastnavigation)
target_link_libraries(Recast INTERFACE -lRecast -lDetour)
