/*
 * Builds a popup from a template written for the test, presses its accept button and checks that
 * it calls back, hides at once and is gone after a frame.
 */
#include "engine/base/Files.h"
#include "engine/scene/Content.h"
#include "framework/BasePopup.h"
#include "framework/FrameworkTest.h"

namespace framework {
namespace {

class Notice : public BasePopup {
 public:
  static engine::FieldList<Notice> Fields() { return BasePopup::Fields() + engine::FieldList<Notice>{}; }

 protected:
  engine::SceneObject* GetParentTransform() override { return engine::SceneObject::FindByName("Screen"); }
};
// Lets the template find the class by its name.
const engine::Registered<Notice> registeredNotice;

class BasePopupTest : public FrameworkTest {
 protected:
  ~BasePopupTest() override { engine::Content::SetFolder(content); }
  // Read before the test body switches the folder, so the destructor can put it back for other
  // tests.
  const std::filesystem::path content = engine::Content::Folder();
};

TEST_F(BasePopupTest, AButtonCallsBackAndHidesIt) {
  engine::Files::Write(folders.Path() + "/templates/notice.template",
                       "object Notice\n  Notice onHideAutoDestroy=true\n");
  engine::Content::SetFolder(folders.Path());
  // Must exist before the popup, which looks up its parent by this name.
  engine::SceneObject::Create("Screen");
  const engine::Ref<BasePopup> popup = BasePopup::CreatePopup("notice");
  EXPECT_EQ(popup->Owner().Path(), "Screen/Notice");
  std::string calls;
  popup->InitAction([&] { calls += "accepted"; }, {}, {});
  popup->Call("OnClickAccept");
  EXPECT_EQ(calls, "accepted");
  EXPECT_FALSE(popup->Owner().IsActive());
  RunFrames();
  EXPECT_FALSE(popup);
}

}  // namespace
}  // namespace framework
