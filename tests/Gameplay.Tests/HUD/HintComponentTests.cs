using Game.Tests;
using KX;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.HUD;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

public class HintComponentTests
{
    private readonly PlayedMatch match = new();

    private HintComponent hints => match.gameplay.hud!.hints;

    [Fact]
    public void LinesStandBelowEachOtherAndCloseUpWhenOneIsGone()
    {
        var first = hints.AddText("first", 60);
        hints.AddText("second", 60);
        hints.AddText("third", 60);
        match.driver.Run(1);
        var (top, middle) = (FindTop("first"), FindTop("second"));
        Assert.Equal(middle - top, FindTop("third") - middle, 0.1f);

        Assert.Equal(0, hints.RemoveText(first));
        match.driver.Run(0.4f); // the first has faded out
        Assert.InRange(FindTop("second"), top + 1, middle - 1);
        match.driver.Run(1);
        Assert.Equal((top, middle), (FindTop("second"), FindTop("third")));
    }

    [Fact]
    public void ChangingTextOfLineKeepsItsDuration()
    {
        var id = hints.AddText("one", 2);
        match.driver.Run(1.5f);
        Assert.Equal(id, hints.AddText("two", 60, id));
        Assert.True(Shows("two") && !Shows("one"));
        match.driver.Run(0.6f);
        Assert.False(Shows("two"));
        Assert.Equal(0, hints.AddText("three", 60, id));
        Assert.False(hints.SetTimeLeft(id, 60) || Shows("three"));
    }

    [Fact]
    public void TheTimeOfALineCanBeChanged()
    {
        var (brief, persistent) = (hints.AddText("brief", 1), hints.AddPersistentText("persistent"));
        Assert.True(hints.SetTimeLeft(brief, 5) && hints.SetTimeLeft(persistent, 1));
        match.driver.Run(2);
        Assert.True(Shows("brief") && !Shows("persistent"));
    }

    [Fact]
    public void LinesAreHiddenWhileAiming()
    {
        var match = new PlayedMatch("battle/skills");
        var (hints, skills) = (match.gameplay.hud!.hints, match.gameplay.playerInput!.skills);
        hints.AddPersistentText("word");
        match.driver.Run(1);
        Assert.Equal(1, hints.alpha);
        match.driver.ClickAt(match.driver.Find("Chains").placeOnStage.center);
        match.driver.Run(0.3f);
        Assert.Equal(0, hints.alpha);
        skills.DeselectCard();
        match.driver.Run(0.3f);
        Assert.Equal(1, hints.alpha);
    }

    /// <summary>Whoever has set the end of a line knows when it is no longer true.</summary>
    [Fact]
    public void TextsDuringAimingAppearLaterButWarningsExpire()
    {
        var match = new PlayedMatch("battle/skills");
        var hints = match.gameplay.hud!.hints;
        match.driver.ClickAt(match.driver.Find("Chains").placeOnStage.center);
        match.driver.Run(0.3f);
        hints.AddText("news", 2);
        hints.SetTimeLeft(hints.AddText("warning", 2), 2);
        match.driver.Run(5);
        match.gameplay.playerInput!.skills.DeselectCard();
        match.driver.Run(1);
        Assert.Equal((true, false), (match.driver.Dump().Contains("\"news\""), match.driver.Dump().Contains("\"warning\"")));
        match.driver.Run(2);
        Assert.DoesNotContain("\"news\"", match.driver.Dump());
    }

    /// <summary>Their roofs are higher than those of villages.</summary>
    [Fact]
    public void LinesLeaveTheRoofsOfTowersAndCastlesFree()
    {
        var driver = new Driver(1280, 1024);
        VL2.Gallery.Scene.Find("battle/others")!.Open(driver.stage, GameContent.Load());
        driver.Run(3); // a lost connection is reported a moment later
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var lines = gameplay.hud!.hints.FindAllInChildren<PanelComponent>()
            .Where(line => line.isActiveInTree).Select(line => line.placeOnStage).ToList();
        Assert.Equal(2, lines.Count);
        foreach (var point in gameplay.points)
        {
            var roof = gameplay.camera.WorldToScreen(point.info.position + new Vector2(0, point.visual.view.top));
            Assert.DoesNotContain(lines, line => line.Contains(roof));
        }
    }

    /// <summary>The boats and bridges in the middle of this map are where all soldiers want to go.</summary>
    [Fact]
    public void LinesLieBesideTheRoadsWhereSoldiersMarch()
    {
        var match = PlayedMatch.On("maps/valley/toll-gate");
        match.driver.Run(8); // the goal has disappeared
        match.gameplay.hud!.hints.AddPersistentText("A card is ready. Drag it onto the land!");
        match.driver.Run(0.5f);
        MarchEverywhere(match);
        match.driver.Run(5);
        Assert.Equal(1, match.gameplay.hud.hints.alpha);
        var line = match.gameplay.hud.hints.FindAllInChildren<PanelComponent>().Single(line => line.isActiveInTree).placeOnStage;
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) Assert.False(line.Contains(match.At(unit.position)));
    }

    [Fact]
    public void LinesHideWhenFightLeavesNoRoomExceptInLessons()
    {
        match.driver.Resize(1280, 720, 1.6f);
        for (var i = 0; i < 5; i++) hints.AddPersistentText("words that are so many that they need half of the land, and the other half, too");
        match.driver.Run(1);
        Assert.Equal(1, hints.alpha);
        MarchEverywhere(match);
        match.driver.Run(1);
        Assert.Equal(0, hints.alpha);
        match.gameplay.cameraFocus.lit = [match.points[0].position]; // the lesson wants the player to send units there
        match.driver.Run(1);
        Assert.Equal(1, hints.alpha);
    }

    /// <summary>The first line is close to an edge of the screen, and nothing else is near it.</summary>
    [Fact]
    public void LongerLinesBelowShortOneStayOnScreen()
    {
        var match = PlayedMatch.On("maps/tower-isles");
        match.driver.Resize(1280, 720, 1.6f);
        match.driver.Run(12); // the goal has disappeared
        var hints = match.gameplay.hud!.hints;
        foreach (var words in new[] { "a few more words here", "a few more words here and so on", "a few more words here and so on and on" })
        {
            hints.AddPersistentText(words);
            match.driver.Run(1);
            Assert.All(hints.FindAllInChildren<PanelComponent>().Where(line => line.isActiveInTree),
                line => Assert.Equal(line.placeOnStage, line.placeOnStage.Intersect(WindowSystem.screen)));
        }
    }

    /// <summary>Players whose cards are at the upper edge of the screen need to see them as much as the others.</summary>
    [Fact]
    public void LinesHideNobodysCards()
    {
        var driver = new Driver(1280, 720);
        VL2.Gallery.Scene.Find("battle/friends/counted")!.Open(driver.stage, GameContent.Load());
        driver.Run(8); // the goal has disappeared
        var hud = WindowSystem.Find<HUDScreen>()!;
        for (var i = 0; i < 6; i++) hud.hints.AddPersistentText("words that are so many that they need much room");
        driver.Run(1);
        var lines = hud.hints.FindAllInChildren<PanelComponent>().Where(line => line.isActiveInTree).Select(line => line.placeOnStage).ToList();
        var cards = hud.FindAllInChildren<WoodenPanelComponent>().Where(board => board.GetType().Name == "HeroSkillsComponent")
            .Select(board => board.placeOnStage).ToList();
        Assert.Equal((6, 4), (lines.Count, cards.Count));
        Assert.DoesNotContain(lines, line => cards.Exists(line.Overlaps));
    }

    /// <summary>At first there are so many texts that there isn't enough room for them.</summary>
    [Fact]
    public void LinesStopCoveringHomesAsSoonAsThereIsRoom()
    {
        var match = new PlayedMatch("battle/intro/four", ownPoints: 0);
        match.driver.Resize(1280, 720, 1.6f);
        var (hints, words) = (match.gameplay.hud!.hints, string.Join(' ', Enumerable.Repeat("word", 45)));
        int[] lines = [hints.AddPersistentText(words), hints.AddPersistentText(words), hints.AddPersistentText(words)];
        match.driver.Run(1);
        Assert.True(HidesHome());
        foreach (var line in lines[1..]) hints.RemoveText(line);
        match.driver.Run(8);
        Assert.False(HidesHome());
        var place = Assert.Single(FindLines());
        match.driver.Run(4);
        Assert.Equal(place, Assert.Single(FindLines()));

        bool HidesHome() => match.points.Where(point => !point.owner.info.isNeutral)
            .Any(home => FindLines().Any(line => line.Contains(match.At(home.index))));
        IEnumerable<Rect> FindLines()
            => hints.FindAllInChildren<PanelComponent>().Where(line => line.isActiveInTree).Select(line => line.placeOnStage);
    }

    [Fact]
    public void LineFadesOutBeforeItMoves()
    {
        hints.AddPersistentText("word");
        match.driver.Run(1);
        var line = hints.FindAllInChildren<PanelComponent>().Single(line => line.isActiveInTree);
        var (first, last) = (line.placeOnStage.center, line.placeOnStage.center);
        for (var i = 0; i < 8; i++) hints.AddPersistentText("many other words, for which there is no room below the first one");
        for (var i = 0; i < 60; i++)
        {
            match.driver.Run();
            if (hints.alpha > 0) Assert.Equal(last, line.placeOnStage.center);
            last = line.placeOnStage.center;
        }
        Assert.NotEqual(first, last);
    }

    [Fact]
    public void LinesMakeWayForAnOrderThatIsDrawnOverThem()
    {
        hints.AddPersistentText("word");
        match.driver.Run(1);
        match.Drag(match.At(0), hints.FindAllInChildren<PanelComponent>().Single(line => line.isActiveInTree).placeOnStage.center);
        match.driver.Run(0.3f);
        Assert.Equal(0, hints.alpha);
        match.driver.Release(match.At(0));
        match.driver.Run(0.5f);
        Assert.Equal(1, hints.alpha);
    }

    [Fact]
    public void LinesHideNothingOfTheArrowThatShowsWhereThePlayerIs()
    {
        var match = new PlayedMatch("battle/hints");
        match.driver.Run(1);
        var lines = match.gameplay.hud!.hints.FindAllInChildren<PanelComponent>().Where(line => line.isActiveInTree).ToArray();
        Assert.Equal(3, lines.Length);
        var arrow = match.gameplay.layers.signs.Children.OfType<RoofMark>().Single(mark => mark.isShown);
        var top = match.At(arrow.roof) - new Vector2(0, arrow.room.y);
        Assert.DoesNotContain(lines, line => line.placeOnStage.Contains(top));
    }

    private static void MarchEverywhere(PlayedMatch match)
    {
        foreach (var route in match.battle.routes.routes)
        {
            route.fromPoint.garrison.value = 100;
            match.battle.units.Go(route.fromPoint, route.toPoint, 2);
        }
    }

    private float FindTop(string text) => hints.FindAllInChildren<TextComponent>().Single(line => line.text == text).worldTransform.ty;

    private bool Shows(string text) => match.driver.Dump().Contains($"\"{text}\"");
}
