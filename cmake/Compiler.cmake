# One set of flags for everything, so that all rooms can share the precompiled headers.

add_compile_options(
  -fPIC -D_REENTRANT  # what the window library asks for, said everywhere
  -Wall -Wextra -Wnon-virtual-dtor -Woverloaded-virtual -Wimplicit-fallthrough
  -Wno-missing-field-initializers  # designated initialisers leave the rest at their defaults on purpose
  # This compiler sees impossible lengths where a string view becomes a string, and where texts are joined.
  -Wno-stringop-overflow -Wno-restrict)

if(PEBBLEFORD_SANITIZE)
  add_compile_options(-O1 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=undefined
    -fno-sanitize=vptr  # needs every type's run-time information in one place, which shared libraries don't give
    # A third of the build, and half of the code: where such a pointer is used, the address sanitizer ends too.
    -fno-sanitize=null,alignment,pointer-overflow,object-size
    -Wno-maybe-uninitialized)  # with the checks woven in, this compiler sees ways that no value can take
  add_link_options(-fsanitize=address,undefined)
elseif(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE Release)
endif()
if(NOT PEBBLEFORD_SANITIZE)
  # Nobody puts a function of his own in the place of a library's, so these may be inlined within it.
  add_compile_options(-fno-semantic-interposition)
endif()

if(PEBBLEFORD_BATCHES)
  # Files that compile as one are included, but are no headers: their tasks may hold private types. And the more
  # this compiler sees at once, the more impossible lengths it finds where texts are joined.
  add_compile_options(-Wno-subobject-linkage -Wno-array-bounds)
endif()
if(DEFINED ENV{CI})
  add_compile_options(-Werror)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Precompiled headers carry times and paths that do not matter to the result.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
    CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()

# Some rooms are known only by the components that they register, which content names.
add_link_options(-Wl,--no-as-needed)

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
