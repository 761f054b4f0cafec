/*
 * Looks up a task's table row on demand, and words the age of a review by comparing its time with
 * the current one.
 */
#include "client/net/records/ServiceRecords.h"

#include "client/core/KApp.h"
#include "client/i18n/I18n.h"
#include "client/tables/services/RewardRows.h"

namespace selvarn {
namespace {

constexpr std::int64_t kMinute = 60;
constexpr std::int64_t kHour = 60 * kMinute;
constexpr std::int64_t kDay = 24 * kHour;
constexpr std::int64_t kMonth = 30 * kDay;

}  // namespace

Shared<TplTask> JsonMissonModel::Tpl() const {
    // Only a found row is kept, so a lookup that found none is tried again on the next call.
    if (!tpl) tpl = TplTask::GetTpl(TaskId);
    return tpl;
}

std::string JsonReviewModel::GetTimeDesc() const {
    const std::int64_t age = KApp::GetNowTimeLong() - Time;
    // The units go from small to large, and each division drops the rest: 7199 seconds read as 1
    // hour.
    if (age < kMinute) return std::to_string(age) + I18n::GetText("秒前");
    if (age < kHour) return std::to_string(age / kMinute) + I18n::GetText("分钟前");
    if (age < kDay) return std::to_string(age / kHour) + I18n::GetText("小时前");
    if (age < kMonth) return std::to_string(age / kDay) + I18n::GetText("天前");
    return std::to_string(age / kMonth) + I18n::GetText("月前");
}

bool JsonReviewModel::IsLike(const std::string&) const { return true; }

}  // namespace selvarn
