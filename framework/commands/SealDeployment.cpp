// seal-deployment SETTINGS SOURCE
// Writes a deployment's settings as source text, with the addresses and keys enciphered.

#include <cstdio>
#include <exception>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/scene/Content.h"
#include "engine/scene/Outline.h"

namespace {

using engine::OutlineNode;

class Sealer {
 public:
  Sealer(const std::string& file) : file_(file) {
    all_.children = engine::ParseOutline(engine::Files::ReadText(file), file);
  }

  std::string Seal() const {
    std::string source =
        "#include \"framework/CorvexConsts.h\"\n#include \"framework/Deployment.h\"\n\n"
        "namespace framework {\n\n";
    source += Constant("Deployment::CipherKey", Get("cipherKey").text);
    source += Constant("Deployment::Backend", Get("backend").text);
    source += Constant("Deployment::CountryAddress", Encipher(Get("countryAddress").text));
    source += Constant("Deployment::CountryHash", Encipher(Get("countryHash").text));
    source += Constant("Deployment::Environment", Encipher(Write(Get("environment").children, "")));
    for (const OutlineNode& endpoint : Get("endpoints").children) {
      source += Constant("CorvexConsts::" + endpoint.name, Encipher(endpoint.text));
    }
    return source + "\n}  // namespace framework\n";
  }

 private:
  const OutlineNode& Get(const char* name) const {
    if (const OutlineNode* field = all_.FindField(name)) return *field;
    throw engine::ContentError(file_, 1, "\"" + std::string(name) + "\" is missing");
  }

  std::string Encipher(const std::string& text) const {
    const auto enciphered = engine::Encipher(text, Get("cipherKey").text);
    if (!enciphered) throw engine::ContentError(file_, Get("cipherKey").line, enciphered.Reason());
    return engine::ToBase64(*enciphered);
  }

  static std::string Constant(const std::string& name, const std::string& text) {
    return "const char* const " + name + " = R\"sealed(" + text + ")sealed\";\n";
  }

  static std::string Write(const std::vector<OutlineNode>& nodes, const std::string& indentation) {
    std::string text;
    for (const OutlineNode& node : nodes) {
      text += indentation + node.name + ": " + node.text + "\n" + Write(node.children, indentation + "  ");
    }
    return text;
  }

  std::string file_;
  OutlineNode all_;
};

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::fputs("usage: seal-deployment SETTINGS SOURCE\n", stderr);
    return 2;
  }
  try {
    engine::Files::Write(arguments[2], Sealer(arguments[1]).Seal());
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
