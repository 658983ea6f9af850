#include "kit/foundation/object_pool.h"

#include <gmock/gmock.h>

#include "kit/foundation/linked_list_dictionary.h"
#include "tests/support/log_capture.h"

using namespace BKPublic;
using testing::ElementsAre;

TEST(ObjectPool, HandsOutTheLastReleasedItemFirst) {
    using Item = std::shared_ptr<int>;
    ObjectPool<Item> pool({}, [](Item item) { *item = 0; });
    int made = 0;
    pool.OnCreateElementHandle = [&] { return std::make_shared<int>(++made); };
    Item one = pool.Get(), two = pool.Get(), three = pool.Get();
    for (const Item& item : {one, two, three}) pool.Release(item);
    EXPECT_EQ(*two, 0);

    std::vector<Item> dropped;
    pool.Clean(2, [&](Item item) { dropped.push_back(item); });
    EXPECT_THAT(dropped, ElementsAre(three, two));
    EXPECT_EQ(pool.Get(), one);
    EXPECT_EQ(pool.CountAll(), 3);
    EXPECT_EQ(pool.CountActive(), 3);

    LogCapture log;
    pool.Release(one);
    EXPECT_TRUE(log.Lines().empty());
    pool.Release(one);
    EXPECT_THAT(log.Texts(), ElementsAre("Internal error. Trying to destroy object that is already released "
                                         "to pool."));
    pool.Clean(5);
    EXPECT_EQ(pool.CountInactive(), 0);
}

TEST(ListPool, ClearsAListThatComesBack) {
    auto list = ListPool<int>::Get();
    list->push_back(1);
    ListPool<int>::Release(list);
    EXPECT_EQ(ListPool<int>::Get(), list);
    EXPECT_TRUE(list->empty());
}

TEST(LinkedListDictionary, MovesAKeyThatIsAddedAgainToTheEnd) {
    Collections::Hybrid::Generic::LinkedListDictionary<std::string, int> map;
    map.Add("a", 1);
    map.Add("b", 2);
    map.Add("a", 3);
    EXPECT_TRUE(std::ranges::equal(map.Values(), std::vector{2, 3}));
    EXPECT_FALSE(map.Remove("c"));
    EXPECT_EQ(map.GetValue("c"), 0);
}
