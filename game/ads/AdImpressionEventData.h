#pragma once

#include <optional>
#include <string>

#include "framework/ApplicationInfo.h"

namespace game {

// What is known of an advertisement that was seen. Each network derives a record that answers what it tells.
// Nothing in the game uses it yet.
class AdImpressionEventData {
 public:
  static constexpr const char* UNSET_VALUE = "UNSET VALUE";

  virtual ~AdImpressionEventData() = default;

  const std::optional<std::string>& AdType() const { return _adType; }
  virtual std::string AdUnitID() const { return Unset(); }
  virtual std::string AdUnitName() const { return Unset(); }
  virtual std::string AdUnitFormat() const { return Unset(); }
  virtual std::string AppVersion() const { return framework::ApplicationInfo::Version(); }
  virtual std::string ID() const { return Unset(); }
  virtual std::string Currency() const { return Unset(); }
  virtual std::string PublisherRevenue() const { return Unset(); }
  virtual std::string NetworkName() const { return Unset(); }
  virtual std::string NetworkPlacementID() const { return Unset(); }
  virtual std::string AdGroupID() const { return Unset(); }
  virtual std::string AdGroupName() const { return Unset(); }
  virtual std::string AdGroupType() const { return Unset(); }
  virtual std::string AdGroupPriority() const { return Unset(); }
  virtual std::string Country() const { return Unset(); }
  virtual std::string Precision() const { return Unset(); }

 protected:
  virtual const char* Unset() const { return UNSET_VALUE; }

  std::optional<std::string> _adType;
};

// The one of whoever tells nothing.
class ImpressionDataObject : public AdImpressionEventData {
 protected:
  const char* Unset() const override { return "unset"; }
};

}  // namespace game
