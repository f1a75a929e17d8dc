# Writes down which revision a build is made from, and by whom, where core/GitStamp.h finds it:
#
#   cmake -DSOURCE=folder -DVERSION=1.2.3 -DID=com.example.game -P GitStamp.cmake
#
# Outside a repository it says nothing.

function(ask_git result)
  execute_process(COMMAND git -C ${SOURCE} ${ARGN}
    OUTPUT_VARIABLE answer OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
  set(${result} "${answer}" PARENT_SCOPE)
endfunction()

set(stamp "{}")
function(add_entry id)  # and then the fields with their values
  set(entry "{}")
  set(fields ${ARGN})
  while(fields)
    list(POP_FRONT fields field variable)
    string(REPLACE "\\" "\\\\" text "${${variable}}")
    string(REPLACE "\"" "\\\"" text "${text}")
    string(JSON entry SET "${entry}" ${field} "\"${text}\"")
  endwhile()
  string(JSON stamp SET "${stamp}" ${id} "${entry}")
  set(stamp "${stamp}" PARENT_SCOPE)
endfunction()

ask_git(hash rev-parse HEAD)
ask_git(ref rev-parse --abbrev-ref HEAD)
ask_git(url config --get remote.origin.url)
ask_git(name config user.name)
ask_git(email config user.email)
string(REGEX REPLACE "//[^/@]*@" "//" url "${url}")  # no password shall go with the game

if(NOT hash)
  file(WRITE ${SOURCE}/content/Generated/GitStamp "")
  return()
endif()

# The libraries live in the game's own repository.
foreach(id ${ID} com.brimvel.tessel com.brimvel.zephra-engine)
  add_entry(${id} Path SOURCE URL url Hash hash RefName ref Version VERSION)
endforeach()
add_entry(whoami Path name URL email)

file(WRITE ${SOURCE}/content/Generated/GitStamp "${stamp}")
