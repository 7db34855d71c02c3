#include "tests/smallcase/case.h"
#include "tests/playedcase.h"

/// The small case. It has every kind of row, and every row that once caused a fault.
class SmallCase : public PlayedCase {
protected:
    SmallCase() : PlayedCase(Module::packaged("SmallCase")) {}

    /// Continues a game in a room, with these items in the bag. The cook has already greeted the player.
    void goOn(const QString& room, const std::vector<int>& items, const Object& more = {}) {
        Object record{
            {"saved", "saved"}, {"labelname", room}, {"greeted", 1}, {"task1", 1}, {"door", room == "main2"}};
        for (const auto& [key, value] : more) record[key] = value;
        for (const int item : items) record.list("invFrameHint").append(item);
        open(record);
        player.settle();
    }
};

TEST_F(SmallCase, GivesThePointsOfItsRows) {
    player.follow();
    // One step each: the drawer, the lamp, the cord, the garden, the door, the crumbs, a tap on them, two
    // items put into the cupboard, and the tap that opens the cake tin. Two steps each: the key, and the
    // puzzle, because it was solved and not skipped. None: the cookbook, borrowed items and the wires. A step
    // is worth 5 points.
    EXPECT_EQ(host.points, 14 * 5);
    EXPECT_TRUE(host.rewarded);
}

/// A player with all the points may still have missed something. The meter then stops at 99.
TEST_F(SmallCase, TheMeterIsFullOnlyAtTheEnd) {
    for (const auto& [told, progress] : {std::pair{0, 99}, {1, 100}}) {
        goOn("main1", {}, {{"procount", 100}, {"told", told}});
        EXPECT_EQ(level->progress(), progress);
    }
}

/// A row that names something missing would fail during play, so the check must report it.
TEST_F(SmallCase, ReportsRowsThatNameSomethingMissing) {
    Case table = cake::theCake();
    table.rooms[0].spots.push_back(70);
    table.rooms[0].ways.push_back({"attic"});
    table.lookedAt.push_back({cake::Lamp, "iner70"});
    table.views[0].pictures[0].steps.push_back({"a2", Open{"a71"}});
    CaseNames(table, host.library()).lookUp();
    const QString missing = MissingNames::take().join(' ');
    for (const char* name : {"a70", "attic", "iner70", "a71"}) EXPECT_TRUE(missing.contains(name)) << name;
}

// ---------------------------------------------------------------- items

TEST_F(SmallCase, CountsEachThingInADrawerSeparately) {
    goOn("main1", {}, {{"drawer", 1}});
    tap("mov1");
    player.tap("obj1");
    EXPECT_THROW(player.tap("obj2"), Refusal) << "one flies at a time";
    player.settle();
    EXPECT_TRUE(player.sees("item:1"));
    EXPECT_EQ(remembered("drawer"), 2);
    tap("but mov1");
    EXPECT_FALSE(player.sees("obj1"));
    tap("obj2");
    EXPECT_TRUE(player.sees("item:1") && player.sees("item:2"));
    EXPECT_EQ(remembered("key"), 1);
}

TEST_F(SmallCase, ANewThingIsShownUntilThePlayerPressesElsewhere) {
    goOn("main1", {}, {{"drawer", 1}});
    tap("mov1");
    const auto middle = [this](const char* thing) { return player.see(thing).boxOnCanvas().center(); };
    const QPointF one = middle("obj1"), other = middle("obj2");
    player.tap(one);
    player.wait(100);
    player.tap(one);  // a quick second tap doesn't count
    player.wait(600);
    EXPECT_EQ(remembered("drawer"), 1) << "it is still shown";
    player.tap(other);
    player.wait(600);
    EXPECT_EQ(remembered("drawer"), 2);
    player.settle();
    EXPECT_EQ(remembered("key"), 1) << "one press is enough";
}

TEST_F(SmallCase, AViewCanBeLeftWhileAThingStillFlies) {
    goOn("main1", {}, {{"drawer", 1}});
    tap("mov1");
    const QPointF close = player.see("panell.but").boxOnCanvas().center();
    const QPointF next = player.see("mov5").boxOnCanvas().center();
    player.tap("obj1");
    for (const QPointF at : {close, next}) {
        player.wait(500);
        player.tap(at);
    }
    player.settle();
    EXPECT_EQ(remembered("drawer"), 2);
    EXPECT_TRUE(player.sees("panell.n5"));
}

TEST_F(SmallCase, APressOnAClosingViewOpensNothingBehindIt) {
    goOn("main2", {3});
    const QPointF behind = player.see("mov3").boxOnCanvas().center();
    tap("item:3");
    player.tap("panell.mc");
    player.wait(100);
    player.tap(behind);
    player.settle();
    EXPECT_FALSE(player.sees("panell"));
}

TEST_F(SmallCase, AQuickSecondTapOnTheCrossOpensNothingBehindIt) {
    goOn("main1", {}, {{"drawer", 1}});
    tap("mov1");
    const QPointF close = player.see("panell.but").boxOnCanvas().center();
    Clip& behind = player.see("mov5");
    const QPointF middle = behind.boxOnCanvas().center();
    behind.set({.x = behind.x() + close.x() - middle.x(), .y = behind.y() + close.y() - middle.y()});
    for (const auto& [later, opened] : {std::pair{200, false}, {500, false}, {1500, true}}) {
        player.tap(close);
        player.wait(later);
        player.tap(close);
        player.settle();
        EXPECT_EQ(player.sees("panell"), opened) << later;
        if (!opened) tap("mov1");
    }
}

TEST_F(SmallCase, GivesBackAThingThatIsNeededAgain) {
    goOn("main2", {1});
    tap("mov3");
    player.dragItem(1, "mc3");
    EXPECT_FALSE(player.sees("item:1")) << "it is in use";
    player.settle();
    EXPECT_TRUE(player.sees("item:1"));

    goOn("main2", {}, {{"drawer", 2}, {"corner", 1}});
    EXPECT_TRUE(player.sees("item:1")) << "an older game was saved while it was in use";
    goOn("main2", {}, {{"drawer", 2}, {"corner", 1}, {"lit", 1}});
    EXPECT_FALSE(player.sees("item:1")) << "it is used up";
}

/// Input can be locked in the middle of a drag: something starts to move, or the phone asks a question.
TEST_F(SmallCase, ADraggedThingReturnsEvenWhileInputIsLocked) {
    goOn("main2", {1});
    const QPointF home = player.see("item:1").boxOnCanvas().center(), away(600, 400);
    host.canvas().press(home);
    host.canvas().moveTo(away);
    EXPECT_NE(player.see("item:1").boxOnCanvas().center(), home);
    const InputLock lock = level->gameMc().lockInput();
    host.canvas().release(away);
    EXPECT_EQ(player.see("item:1").boxOnCanvas().center(), home);
}

TEST_F(SmallCase, AThingDroppedOnNothingFliesBack) {
    Object record{{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}};
    record.list("invFrameHint").append(1);
    open(record);
    const auto place = [this] { return player.see("item:1").boxOnCanvas().center(); };
    const QPointF home = place(), away(600, 400);
    player.tap("item:1");
    EXPECT_EQ(place(), home) << "it was only touched";
    player.drag(home, away);
    EXPECT_GT(QLineF(place(), home).length(), 400) << "its way back can be seen";
    player.wait(400);
    EXPECT_EQ(place(), home);
    player.drag(home, away);
    player.tap("Menu");
    EXPECT_TRUE(player.sees("setting_mc")) << "the settings open while it flies";
    player.wait(300);
    EXPECT_TRUE(player.reachable("setting_mc.cbtn")) << "they can be used before it has come to rest";
}

/// The close-up opens only if the item is useful there, now or soon. The item isn't used yet: for that, the
/// player must drop it again in the close-up.
TEST_F(SmallCase, AThingDroppedOnItsSpotInTheRoomOpensTheCloseUp) {
    for (const auto& [item, corner, opens] : {std::tuple{1, 0, true}, {1, 1, false}, {2, 0, false}}) {
        goOn("main2", {item}, {{"corner", corner}});
        player.dragItem(item, "mov3");
        player.settle();
        EXPECT_EQ(player.sees("panell"), opens) << "thing " << item;
        EXPECT_TRUE(player.sees(("item:" + std::to_string(item)).c_str()));
        EXPECT_EQ(remembered("corner"), corner);
    }
}

TEST_F(SmallCase, AnArrowOfTheStripIsLitWhileItCanScroll) {
    Object record{{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}};
    const auto lit = [this](const char* arrow) { return player.see(arrow).label() == "lit"; };
    open(record);
    EXPECT_FALSE(lit("mcUpLeft") || lit("mcDownRight"));
    for (int i = 0; i < 7; ++i) record.list("invFrameHint").append(1);
    open(record);
    EXPECT_TRUE(!lit("mcUpLeft") && lit("mcDownRight"));
    player.tap("mcDownRight");
    player.settle();
    EXPECT_TRUE(lit("mcUpLeft") && !lit("mcDownRight"));
}

/// The crumbs are looked at first; then they and the lamp go to the cupboard, in any order.
TEST_F(SmallCase, CollectsThingsInAnyOrderAndShowsThemArrive) {
    for (const std::vector<int>& order : {std::vector{1, 3}, {3, 1}}) {
        goOn("main2", order, {{"corner", 2}, {"mouse", 1}, {"candle", 1}, {"candle2", 2}});
        tap("item:3 panell.mc");
        EXPECT_FALSE(player.sees("mc4a.lamp"));
        EXPECT_FALSE(player.sees("mc4a.crumbs"));
        for (const int item : order) {
            player.dragItem(item, "mc4a");
            player.wait(50);
            if (item == 1) {
                EXPECT_EQ(player.see("mc4a.lamp").label(), "m1") << "on its way";
            }
            player.settle();
        }
        EXPECT_TRUE(player.sees("mc4a.lamp") && player.sees("mc4a.crumbs"));
        EXPECT_TRUE(player.sees("stxt")) << "the cook speaks about them";
    }
}

TEST_F(SmallCase, ALockedSpotSaysWhatIsMissing) {
    for (const auto& [items, answer] :
        {std::pair{std::vector<int>(), "Where does he keep the key?"}, {{cake::Key.id}, "Locked."}}) {
        goOn("main1", items);
        player.tap("mc2a");
        player.wait(600);
        EXPECT_EQ(player.see("Mtxt.txt").text(), answer);
        player.wait(3500);  // the message bar is just sliding away
        player.tap("mc2a");
        player.wait(1500);
        EXPECT_TRUE(player.sees("Mtxt")) << "a second tap is answered, too";
    }
}

// ---------------------------------------------------------------- pictures

/// An item is used too early if, for example, a lid is still shut or another step comes first.
TEST_F(SmallCase, SaysWhenAThingIsUsedTooEarly) {
    for (const auto& [item, record, spot, part, answer] :
        {std::tuple{
             1, Object{{"drawer", 0}}, "mov1", "panell.mc1", "This bit needs no tool. My hand will do."},
            {1, {{"looked", 0}}, "mov5", "n5.window", "Too dark."}}) {
        goOn("main1", {item}, record);
        tap(spot);
        player.dragItem(item, part);
        player.wait(600);
        ASSERT_TRUE(player.sees("Mtxt")) << part;
        EXPECT_EQ(player.see("Mtxt.txt").text(), answer);
        player.settle();
        EXPECT_TRUE(player.sees("item:1")) << "it came back";
    }
}

TEST_F(SmallCase, WordsOnTheStripStayUntilTheNextPress) {
    goOn("main1", {});
    player.tap("mc2a");
    player.wait(600);
    EXPECT_TRUE(player.sees("Mtxt"));
    player.tap("cat");
    EXPECT_FALSE(player.sees("Mtxt"));
}

TEST_F(SmallCase, PicturesInARoomShowWhatWasDoneInAView) {
    goOn("main2", {1});
    tap("mov3");
    player.dragItem(1, "mc3");
    player.settle();
    for (const char* lit : {"web", "candle1", "candle2"}) EXPECT_EQ(player.see(lit).label(), "a1") << lit;
    tap("but");
    for (const char* lit : {"web", "candle1", "candle2"}) EXPECT_EQ(player.see(lit).label(), "a2") << lit;
}

/// A picture that plays by itself counts only at its end. If the game is killed before that, it plays again.
TEST_F(SmallCase, APictureThatPlaysByItselfRestartsAfterAKill) {
    goOn("main2", {}, {{"candle", 1}, {"corner", 2}, {"mouse", 1}});
    EXPECT_EQ(remembered("candle2"), 2);
    open({{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}, {"candle", 1},
        {"corner", 2}});
    level->gameMc()["candle2"].goTo("a1");
    goOn("main2", {}, {{"corner", 2}});
    EXPECT_EQ(remembered("candle"), 1);
    host.storeData1(
        {{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}, {"corner", 2}});
    open();
    player.wait(100);
    EXPECT_EQ(remembered("candle2"), 0) << "still on its way";
    killAndContinue();
    player.settle();
    EXPECT_EQ(remembered("candle2"), 2);
}

TEST_F(SmallCase, RestartsAPictureWheneverItIsOpened) {
    goOn("main1", {});
    tap("mov2 n2.mc2");
    EXPECT_EQ(player.see("n2.mc2").label(), "a2");
    tap("first");
    EXPECT_EQ(player.see("n2.mc2").label(), "a1") << "by its own button";
    tap("n2.mc2 n2.mc2");
    EXPECT_EQ(remembered("recipe"), 1);
    tap("but mov2");
    EXPECT_EQ(player.see("n2.mc2").label(), "a1");
    EXPECT_EQ(remembered("recipe"), 1) << "what was read stays known";
}

TEST_F(SmallCase, RefusesATapUntilItsConditionHolds) {
    for (const int known : {0, 1}) {
        goOn("main2", {}, {{"opened", 1}, {"tin", 2}, {"recipe", known}});
        tap("mov4");
        player.tap("n4.mc4");
        player.wait(600);
        EXPECT_EQ(remembered("tin"), 2 + known);
        EXPECT_EQ(player.sees("Mtxt"), !known);
    }
}

TEST_F(SmallCase, ALeverMovesBothWaysAndCountsOnce) {
    goOn("main1", {}, {{"looked", 1}});
    tap("mov5");
    for (int i = 0; i < 2; ++i) {
        player.tap("cord.a1");
        EXPECT_THROW(player.tap("but"), Refusal) << "while it moves";
        player.settle();
        EXPECT_EQ(player.see("cord").label(), "a2");
        tap("cord.a2");
        EXPECT_EQ(player.see("cord").label(), "a1");
    }
    EXPECT_EQ(remembered("blind"), 2) << "the lever was moved back";
    EXPECT_EQ(remembered("procount"), 5);
}

// ---------------------------------------------------------------- puzzles and scenes

/// A player who turns back is led to the scene again, until nothing is left to do in it.
TEST_F(SmallCase, APictureLeadsToASceneByItself) {
    goOn("main1", {});
    tap("mov5");
    player.tap("n5.window");
    player.wait(600);
    EXPECT_EQ(player.see("Mtxt.txt").text(), "Too dark.");
    tap("cord.a1");
    EXPECT_EQ(scene(), "zoom2");
    tap("butt");
    EXPECT_EQ(scene(), "main1");
    EXPECT_FALSE(player.sees("panell"));
    tap("mov5");
    EXPECT_EQ(scene(), "zoom2");
    tap("zm2");
    EXPECT_EQ(scene(), "main1");
    EXPECT_EQ(player.see("n5.window").label(), "a2")
        << "nothing is left to do in the scene, so the picture has played on";
}

TEST_F(SmallCase, APartOfAPictureOpensAFullScreenPuzzle) {
    goOn("main2", {}, {{"opened", 1}});
    tap("mov4");
    EXPECT_FALSE(player.sees("slot")) << "an earlier step has the same label";
    player.tap("knob");
    player.wait(600);
    EXPECT_EQ(player.see("Mtxt.txt").text(), "Once more.");
    tap("knob slot");
    EXPECT_EQ(scene(), "zoom51");
    tap("butt");
    EXPECT_EQ(scene(), "main2");
    tap("mov4 slot knob knob");
    EXPECT_EQ(scene(), "main2");
    EXPECT_EQ(player.see("n4.mc4").label(), "a2") << "the picture has played on after the puzzle";
}

TEST_F(SmallCase, WordsDoNotCoverAnOpenHint) {
    goOn("main2", {}, {{"opened", 1}});
    tap("mov4 knob knob slot hint_btn");
    player.tap("knob");
    player.wait(600);
    EXPECT_EQ(player.see("Mtxt.txt").text(), "Once more.");
    EXPECT_FALSE(player.see("Mtxt").overlaps(player.see("mcHintContainer")));
}

TEST_F(SmallCase, AFilmThatCannotBeSkippedTurnsAPageAtATime) {
    goOn("main2", {}, {{"opened", 1}, {"tin", 2}, {"recipe", 1}});
    tap("mov4");
    player.tap("n4.mc4");
    player.waitUntil([this] { return scene() == "zoom1"; }, "the film");
    EXPECT_FALSE(player.sees("taskcompl")) << "the card has left";
    player.settle();
    player.tap("t1");
    EXPECT_THROW(player.tap("t1"), Refusal);
    player.settle();
    EXPECT_EQ(remembered("film"), 1);
    EXPECT_EQ(player.see("zm1.txt").text(), "I regret nothing.");
}

// ---------------------------------------------------------------- what happens by itself

TEST_F(SmallCase, OpensTheListOfObjectivesWhenTheyAreKnown) {
    goOn("main1", {}, {{"task1", 0}});
    EXPECT_TRUE(player.sees("taskcompl12"));
    player.tap("taskclosebtn");
    player.waitUntil([this] { return player.sees("taskcompl"); }, "the first card");
    player.settle();
    EXPECT_EQ(remembered("task1"), 1);
}

TEST_F(SmallCase, TicksObjectivesThatWereReachedBeforeLeaving) {
    goOn("main1", {}, {{"tasvar1", 1}, {"tasvar2", 1}});
    EXPECT_EQ(remembered("tasvar1"), 2);
    EXPECT_EQ(remembered("tasvar2"), 2);
}

/// Watching the last film must not cost a star.
TEST_F(SmallCase, TheTimeCountsUntilTheLastObjectiveIsReached) {
    for (const auto& [tin, seconds] : {std::pair{2, 5}, {3, 0}}) {
        goOn("main2", {}, {{"key", 1}, {"opened", 1}, {"tin", tin}});
        const int before = level->timeCount();
        player.wait(5000);
        EXPECT_EQ(level->timeCount() - before, seconds);
        EXPECT_EQ(scene(), tin == 3 ? "zoom1" : "main2");
    }
}

TEST_F(SmallCase, ResumesATalkThatWasLeftUnread) {
    goOn("main2", {}, {{"lit", 1}, {"proven", 1}});
    EXPECT_TRUE(player.sees("closetextbtn"));
}

/// A list that opened first would cover the talk.
TEST_F(SmallCase, ATalkThatIsDueComesBeforeTheListOfObjectives) {
    host.storeData1({{"saved", "saved"}, {"labelname", "main1"}});
    open();
    player.tap("taskl");
    player.settle();
    EXPECT_TRUE(player.sees("stxt.nextbtn"));
    EXPECT_FALSE(player.sees("taskcompl12"));
}

/// The second line shows a picture as evidence. Turning back shows the first line as it was.
TEST_F(SmallCase, ALineSetsTheMoodAndShowsItsEvidence) {
    open({{"saved", "saved"}, {"labelname", "main1"}});
    player.settle();
    const auto seen = [&] {
        return std::pair(player.see("person").label(), player.see("talk")["evidence"].children().size());
    };
    EXPECT_EQ(seen(), std::pair(QString("calm"), size_t(0)));
    player.tap("nextbtn");
    EXPECT_EQ(seen(), std::pair(QString("worried"), size_t(1)));
    EXPECT_THROW(player.tap("closetextbtn"), Refusal) << "a quick second press was meant for the page before";
    player.settle();
    player.tap("prevbtn");
    EXPECT_EQ(seen(), std::pair(QString("calm"), size_t(0)));
}

// ---------------------------------------------------------------- help

TEST_F(SmallCase, SparklesHelpAfterAWrongThingOrALongWait) {
    const auto sparkles = [this] { return player.sees("panell.mc3.hitspark"); };
    goOn("main2", {1, 2});
    tap("mov3");
    player.wait(6000);
    EXPECT_FALSE(sparkles());
    player.dragItem(2, "mc3");
    EXPECT_TRUE(sparkles());
    player.dragItem(1, "mc3");
    player.settle();
    EXPECT_FALSE(sparkles());
    player.wait(9000);
    EXPECT_TRUE(sparkles()) << "the lamp has shown something to take";
}

/// The mouse hole's crumbs are still missing, but the corner's lamp is in the bag.
TEST_F(SmallCase, AHintShowsWhatCanBeDoneNow) {
    goOn("main2", {1});
    tap("mov3");
    player.tap("hint_btn");
    EXPECT_TRUE(player.sees("Hand_mc"));
}

/// The hand of a hint disappears by itself. What the player was told in the meantime stays.
TEST_F(SmallCase, WordsStayWhenAHintEnds) {
    goOn("main1", {cake::Key.id});
    player.tap("hint_btn");
    ASSERT_TRUE(player.sees("Hand_mc"));
    player.tap("mc2a");
    player.wait(3500);
    EXPECT_FALSE(player.sees("Hand_mc"));
    EXPECT_TRUE(player.sees("Mtxt"));
}

TEST_F(SmallCase, AHintFollowsItsItemWhenTheStripScrolls) {
    goOn("main2", {1, 1, 3, 1, 1, 1, 1}, {{"corner", 2}, {"mouse", 1}, {"lit", 1}});
    const auto middle = [this](const char* clip) { return player.see(clip).boxOnCanvas().center(); };
    player.tap("hint_btn");
    const QPointF before = middle("item:3"), finger = middle("MHintani_mc2");
    player.tap("mcDownRight");
    player.settle();
    ASSERT_LT(middle("item:3").y(), before.y() - 10);
    EXPECT_NEAR(middle("MHintani_mc2").y() - finger.y(), middle("item:3").y() - before.y(), 2);
}

/// In the kitchen, the row of hints names the corner in the cellar, whose door is closed at first.
TEST_F(SmallCase, AHintNeverLeadsThroughAClosedDoor) {
    goOn("main1", {});
    tap("hint_btn");
    EXPECT_EQ(scene(), "main1");
    goOn("main1", {1}, {{"door", 1}});
    tap("hint_btn");
    EXPECT_EQ(scene(), "main2");
}

TEST_F(SmallCase, ShowsTheHelpPictureOnceTheHintWasRead) {
    goOn("main1", {});
    tap("mov2");
    EXPECT_FALSE(player.sees("slide"));
    tap("hint_btn mcHintContainer.but");
    EXPECT_TRUE(player.sees("slide"));
    tap("but");
    player.tap("mov2");
    player.wait(100);
    EXPECT_FALSE(player.sees("slide")) << "the view is still opening";
    player.settle();
    EXPECT_TRUE(player.sees("slide"));
    tap("n2.mc2");
    EXPECT_FALSE(player.sees("slide")) << "it belongs to the first page";
}

/// The cupboard is always marked, the way back only until the recipe was read, and the corner only while
/// something can be done there. The locked cupboard has two marks: as a spot, and as a picture that needs
/// items.
TEST_F(SmallCase, TheSearchButtonMarksWhatThereIsToDo) {
    for (const auto& [corner, open, recipe, marks] :
        {std::tuple{0, 1, 0, 3}, {2, 1, 0, 2}, {0, 0, 0, 4}, {2, 1, 1, 1}}) {
        goOn("main2", {},
            {{"corner", corner}, {"mouse", 1}, {"lit", open}, {"proven", open}, {"told", open},
                {"cupboard", open}, {"opened", open}, {"recipe", recipe}});
        if (player.sees("but")) tap("but");
        player.tap("s_hint");
        EXPECT_EQ(player.see("BGHintpath_mc").children().size(), size_t(marks)) << corner;
    }
}

/// A mouse pointer doesn't give away where there is something to find, or what only has an answer.
TEST_F(SmallCase, AMousePointerIsAHandOverWhatCanBePressed) {
    const auto isHand = [this](const QString& clip) {
        return host.canvas().invites(Stage::touchable(player.see(clip)));
    };
    goOn("main2", {}, {{"mouse", 1}});
    for (const auto& [clip, hand] : {std::pair{"main1", true}, {"hint_btn", true}, {"mov3", false}})
        EXPECT_EQ(isHand(clip), hand) << clip;
    tap("mov3");
    EXPECT_FALSE(isHand("n3.mc3")) << "the corner needs the lamp";
    goOn("main1", {});
    tap("mov1");
    EXPECT_TRUE(isHand("n1.mc1")) << "the drawer opens";
    tap("n1.mc1");
    EXPECT_TRUE(isHand("obj1"));
    tap("obj1 obj2");
    EXPECT_FALSE(isHand("n1.mc1")) << "the drawer is empty";
}
