// write-flight [FOLDER]
// Prints the tables in that folder of the content, usually "tables", as the text that a backend serves.

#include <cstdio>
#include <exception>

#include "framework/FlightWriter.h"

int main(int count, char** arguments) {
  try {
    framework::FlightWriter flight;
    flight.AddFolder(count > 1 ? arguments[1] : "tables");
    std::puts(flight.Write().c_str());
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
