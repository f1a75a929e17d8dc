/*
 * Fills a given Motion from the outline of its file. Read hands each line to the method for its
 * kind, clips and parameters before the layers that name them, and these methods share nothing but
 * the motion and the file name for errors.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Motion.h"
#include "engine/scene/Outline.h"

namespace engine {

// Makes a motion of the lines of its file. Whatever doesn't fit is a ContentError.
class MotionReader {
 public:
  MotionReader(Motion& motion, std::string file) : motion_(motion), file_(std::move(file)) {}

  void Read(const std::vector<OutlineNode>& lines);

 private:
  [[noreturn]] void Fail(const OutlineNode& line, const std::string& sentence) const;
  float ReadNumber(const OutlineNode& line, const std::string& word) const;

  void ReadParameter(const OutlineNode& line);

  void ReadClip(const OutlineNode& line);
  void ReadRepetition(const OutlineNode& line, const std::string& word, MotionClip& clip);
  void TakeOver(const OutlineNode& line, const std::string& source, MotionClip& clip);
  void ReadTrack(const OutlineNode& line, MotionClip& clip);
  void ReadCue(const OutlineNode& line, MotionClip& clip) const;
  MotionTarget ReadField(const OutlineNode& line) const;
  Curve ReadCurve(const OutlineNode& line, size_t firstWord, const MotionClip& clip) const;
  // Gives the number of the target's first value; the same target gets the same number again.
  int FindOrAdd(const MotionTarget& target);

  void ReadLayer(const OutlineNode& line);
  // The layer must have its states by now, as they are looked up in it.
  MotionTransition ReadTransition(const OutlineNode& line, const MotionLayer& layer) const;
  void ReadConditions(const OutlineNode& line, size_t firstWord, MotionTransition& transition) const;
  MotionCondition ReadCondition(const OutlineNode& line, const std::string& word, bool isWanted) const;
  int FindParameter(const OutlineNode& line, const std::string& name) const;

  // Not owned, so it has to outlive the reader.
  Motion& motion_;
  std::string file_;
};

}  // namespace engine
