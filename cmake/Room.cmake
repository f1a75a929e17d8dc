# A room is a folder: its .cpp files are one shared library, its *Test.cpp files one test program.
# Shared libraries keep every file's registrations and make a changed file quick to try.
#
#   room(engine-scene USES engine-base LIBRARIES PkgConfig::Sdl)
#   room(game-tables FOLDERS config save USES framework)     several folders, one room
#   room(app TEST_SHARDS 24)                                 its tests run in that many parts, side by side

option(PEBBLEFORD_BATCHES "Compile many files as one: for whole builds, not for trying a changed file" OFF)

set(PEBBLEFORD_LOOSE "" CACHE STRING "Rooms whose files compile one by one all the same, while they are worked on")

function(add_files target)
  if(NOT PEBBLEFORD_BATCHES OR target IN_LIST PEBBLEFORD_LOOSE)
    target_sources(${target} PRIVATE ${ARGN})
    return()
  endif()
  execute_process(COMMAND ${CMAKE_SOURCE_DIR}/tools/build/batches 16 ${ARGN}
    OUTPUT_VARIABLE lines COMMAND_ERROR_IS_FATAL ANY)
  string(REGEX MATCHALL "[0-9]+ [^\n]+" lines "${lines}")
  foreach(line ${lines})
    string(REGEX MATCH "^([0-9]+) (.+)$" line "${line}")
    target_sources(${target} PRIVATE ${CMAKE_MATCH_2})  # a batch includes them in this order
    set_source_files_properties(${CMAKE_MATCH_2} PROPERTIES UNITY_GROUP ${target}-${CMAKE_MATCH_1})
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
endfunction()

add_library(precompiled OBJECT ${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp)
target_include_directories(precompiled PRIVATE ${CMAKE_SOURCE_DIR})
target_precompile_headers(precompiled PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h)

add_library(precompiled-tests OBJECT ${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp)
target_link_libraries(precompiled-tests PRIVATE GTest::gtest)
target_include_directories(precompiled-tests PRIVATE ${CMAKE_SOURCE_DIR})
target_precompile_headers(precompiled-tests PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h <gtest/gtest.h>)

function(add_room_tests name shards)
  set(command ${name}-test --gtest_brief=1)
  if(NOT shards)
    add_test(NAME ${name} COMMAND ${command} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    return()
  endif()
  math(EXPR last "${shards} - 1")
  foreach(index RANGE ${last})
    set(folder ${CMAKE_CURRENT_BINARY_DIR}/test-files/${index})  # tests that keep files don't meet there
    file(MAKE_DIRECTORY ${folder})
    add_test(NAME ${name}-${index} COMMAND ${command} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name}-${index} PROPERTIES ENVIRONMENT
      "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${index};TEST_TMPDIR=${folder}"
      COST 100)  # the long ones begin first, or the last of them runs alone
  endforeach()
endfunction()

function(room name)
  cmake_parse_arguments(ROOM "" "TEST_SHARDS" "FOLDERS;USES;LIBRARIES;TEST_USES" ${ARGN})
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
  set_property(GLOBAL APPEND PROPERTY PEBBLEFORD_ROOMS ${name})
  set_property(GLOBAL APPEND PROPERTY PEBBLEFORD_LIBRARIES ${ROOM_LIBRARIES})
  add_library(${name} SHARED)
  set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "" LINK_DEPENDS_NO_SHARED ON)
  add_files(${name} ${sources})
  target_precompile_headers(${name} REUSE_FROM precompiled)
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC ${ROOM_USES} ${ROOM_LIBRARIES})

  if(PEBBLEFORD_TESTS AND tests)
    add_executable(${name}-test ${CMAKE_SOURCE_DIR}/cmake/LeakSuppressions.cpp)
    add_files(${name}-test ${tests})
    target_precompile_headers(${name}-test REUSE_FROM precompiled-tests)
    target_link_libraries(${name}-test PRIVATE ${name} ${ROOM_TEST_USES} GTest::gtest GTest::gtest_main)
    add_room_tests(${name} "${ROOM_TEST_SHARDS}")
  endif()
endfunction()

option(PEBBLEFORD_ONE_PROGRAM "Link each program with all of its rooms, as players get it: it starts sooner and \
runs faster, but is linked anew after each change" OFF)

# Gives a program the whole game. To be called when all rooms are known.
function(link_game program)
  if(NOT PEBBLEFORD_ONE_PROGRAM)
    target_link_libraries(${program} PRIVATE app)
    return()
  endif()
  get_property(rooms GLOBAL PROPERTY PEBBLEFORD_ROOMS)
  foreach(room ${rooms})  # from the ground up, which is how they get ready, too
    target_sources(${program} PRIVATE $<TARGET_OBJECTS:${room}>)
  endforeach()
  get_property(libraries GLOBAL PROPERTY PEBBLEFORD_LIBRARIES)
  list(REMOVE_DUPLICATES libraries)
  target_link_libraries(${program} PRIVATE ${libraries})
  target_include_directories(${program} PRIVATE ${CMAKE_SOURCE_DIR})
endfunction()
