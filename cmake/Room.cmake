# A room is a folder: its .cpp files are one shared library, its *Test.cpp files one test program.
# Shared libraries keep every file's registrations and make a changed file quick to try.
#
#   room(engine-scene USES engine-base LIBRARIES PkgConfig::Sdl)
#   room(game-tables FOLDERS config save USES framework)     several folders, one room

add_library(precompiled OBJECT ${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp)
target_precompile_headers(precompiled PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h)

add_library(precompiled-tests OBJECT ${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp)
target_link_libraries(precompiled-tests PRIVATE GTest::gtest)
target_precompile_headers(precompiled-tests PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h <gtest/gtest.h>)

function(room name)
  cmake_parse_arguments(ROOM "" "" "FOLDERS;USES;LIBRARIES;TEST_USES" ${ARGN})
  if(NOT ROOM_FOLDERS)
    set(ROOM_FOLDERS .)
  endif()
  set(sources)
  set(tests)
  foreach(folder ${ROOM_FOLDERS})
    file(GLOB found CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  set(tests ${sources})
  list(FILTER sources EXCLUDE REGEX "Test\\.cpp$")
  list(FILTER tests INCLUDE REGEX "Test\\.cpp$")

  if(NOT sources)
    add_library(${name} INTERFACE)
    target_include_directories(${name} INTERFACE ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} INTERFACE ${ROOM_USES} ${ROOM_LIBRARIES})
    return()
  endif()
  add_library(${name} SHARED ${sources})
  set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "" LINK_DEPENDS_NO_SHARED ON)
  target_precompile_headers(${name} REUSE_FROM precompiled)
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC ${ROOM_USES} ${ROOM_LIBRARIES})

  if(PEBBLEFORD_TESTS AND tests)
    add_executable(${name}-test ${tests} ${CMAKE_SOURCE_DIR}/cmake/LeakSuppressions.cpp)
    target_precompile_headers(${name}-test REUSE_FROM precompiled-tests)
    target_link_libraries(${name}-test PRIVATE ${name} ${ROOM_TEST_USES} GTest::gtest GTest::gtest_main)
    add_test(NAME ${name} COMMAND ${name}-test --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  endif()
endfunction()
