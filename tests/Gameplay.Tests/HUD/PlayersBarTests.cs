using KX;
using KX.Content;
using Stage.Input;
using Stage.Scene;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using static VL2.Gameplay.GenericMoraleChangeSource;
using static VL2.Gameplay.Modules.PlayersModule;

namespace Gameplay.Tests.HUD;

public sealed class PlayersBarTests : IDisposable
{
    private readonly PlayedMatch match = new();
    private readonly List<string> heard = [];

    public PlayersBarTests() => Sound.Played += RecordSound;

    public void Dispose() => Sound.Played -= RecordSound;

    private Player enemy => match.battle.players.players[1];

    [Fact]
    public void PlayerWithMoreUnitsHasWiderPart()
    {
        match.points[0].garrison.value = 40;
        match.driver.Run(2);
        var (mine, theirs) = (FindPart(0), FindPart(1));
        Assert.Contains($"\"{match.me.values.army.currentUnitsCount}\"", mine.description);
        Assert.True(mine.size.x > theirs.size.x + 30);
        Assert.InRange(theirs.position.x - mine.position.x - mine.size.x, 0, 5); // side by side
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void TheBarHidesNoBuilding(float interfaceScale)
    {
        match.driver.stage.Resize(match.driver.pixels, interfaceScale);
        match.driver.Run(0.1f);
        Assert.True(FindHighestFlag(match) > FindPart(0).placeOnStage.yMax);
    }

    [Fact]
    public void ViewMakesRoomForSuddenDeathPanel()
    {
        var match = new PlayedMatch("battle/sudden-death/rule");
        match.driver.Run(5);
        var board = match.gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "SuddenDeathPanelComponent");
        Assert.True(board.isActiveInTree && FindHighestFlag(match) > board.placeOnStage.yMax);
    }

    /// <summary>Some skills are tricks that enemies mustn't notice: those look as if they hadn't been cast.</summary>
    [Theory]
    [InlineData(PlayersFilter.All, false)]
    [InlineData(PlayersFilter.AlliesAndMe, true)]
    public void SkillCooldownIsVisibleToEnemiesUnlessHidden(PlayersFilter known, bool looksReady)
    {
        var skill = match.battle.skills.FindItemBySlotIndex(enemy, 0)!;
        var usual = skill.skillData.sfxPlayersFilter;
        skill.skillData.sfxPlayersFilter = known;
        enemy.SetEnergyLevel(1000);
        enemy.ActivateSkillElement(0, 0, match.points[0].position);
        match.driver.Run(0.5f);
        Assert.True(skill.cooldownLeft > 0);
        Assert.Equal(looksReady, match.driver.Dump().Contains($"skill \"{Localization.Get(skill.skillInfo!.skillDescription!.title)}\" ready"));
        skill.skillData.sfxPlayersFilter = usual;
    }

    [Fact]
    public void AnArmyThatCannotGrowIsMarked()
    {
        Assert.DoesNotContain("max", FindPart(0).description);
        match.points[0].garrison.value = 200;
        match.driver.Run(0.1f);
        Assert.Contains("max", FindPart(0).description);
        match.driver.Move(FindPart(0).placeOnStage.center);
        match.driver.Run(0.6f);
        Assert.Contains("no more recruits come", match.driver.Dump());
    }

    [Fact]
    public void MaxMarkDoesntCoverNumberOfSmallArmy()
    {
        match.points[0].garrison.value = 400;
        foreach (var point in match.points.FindAll(point => point.owner == enemy)) point.SetOwner(match.me);
        var smithy = match.points.Find(point => point.type == PointInfo.Type.Smithy)!; // it produces no units
        smithy.SetOwner(enemy);
        smithy.garrison.value = 15;
        match.driver.Run(2);
        var (number, mark) = (FindLabel("15"), FindLabel("max"));
        Assert.True(number.position.x + number.width / 2 <= mark.position.x - mark.width / 2);

        Label FindLabel(string text) => FindPart(1).FindAllInChildren<Label>().First(label => label.text == text);
    }

    [Theory]
    [InlineData(true, "icon/white-flag")]
    [InlineData(false, "icon/skull")]
    public void EliminatedPlayerShowsReasonIcon(bool surrenders, string icon)
    {
        if (surrenders) enemy.Surrender();
        else match.battle.gameplay.points.FindAll(point => point.owner == enemy).ForEach(point => point.SetOwner(match.me));
        match.driver.Run(2);
        Assert.Contains($"\"\" {icon}", FindPart(1).description);
    }

    [Fact]
    public void MoraleStarSoundsPlayOncePerLevel()
    {
        Change(match.me, 2.5f);
        Change(match.me, 2.9f);
        Change(match.me, 1.5f);
        Change(enemy, 4);
        Change(enemy, 5); // concerns all players
        Assert.Equal(["morale/star", "morale/star", "morale/star-lost", "morale/last-star"], heard.Where(sound => sound.StartsWith("morale/")));

        void Change(Player player, float level)
        {
            player.morale.SetMoraleLevel(level, Generic);
            match.driver.Run(0.1f);
        }
    }

    [Fact]
    public void PlayerTooltipExplainsMoraleIfMatchHasIt()
    {
        match.driver.Move(FindPart(1).placeOnStage.center);
        match.driver.Run(0.2f);
        Assert.DoesNotContain("\"Morale\"", match.driver.Dump()); // the mouse may only be passing
        match.driver.Run(0.4f);
        Assert.Contains("\"Morale\"", match.driver.Dump());
        match.driver.Move(match.At(PlayedMatch.freeLand));
        match.driver.Settle();
        Assert.DoesNotContain("\"Morale\"", match.driver.Dump());

        match.battle.AddFlags(BattleFlags.NoMorale);
        match.driver.Run(0.1f);
        match.driver.Move(FindPart(1).placeOnStage.center);
        match.driver.Run(0.6f);
        Assert.DoesNotContain("\"Morale\"", match.driver.Dump());
        Assert.True(WindowSystem.IsOpen<PlayerTipWindowType>()); // tells who the player is, and what they have
    }

    [Fact]
    public void OnlyTheCardUnderThePointerExplainsItself()
    {
        var card = match.gameplay.hud!.FindAllInChildren<WindowObject>()
            .First(part => part.isActiveInTree && part.description?.StartsWith("skill") == true);
        match.driver.Move(FindPart(1).placeOnStage.center);
        match.driver.Run(0.6f);
        match.driver.Move(card.placeOnStage.center);
        match.driver.Run(1);
        Assert.True(WindowSystem.IsOpen<SkillTipWindowType>());
        Assert.False(WindowSystem.IsOpen<PlayerTipWindowType>());
        match.driver.Move(FindPart(1).placeOnStage.center);
        match.driver.Run(1);
        Assert.False(WindowSystem.IsOpen<SkillTipWindowType>());
        Assert.True(WindowSystem.IsOpen<PlayerTipWindowType>());
    }

    /// <summary>There, morale has no levels that need explaining, but players still have strengths and equipment.</summary>
    [Fact]
    public void TooltipsOfPlayersShowStrengthsWhereMoraleBuysBonuses()
    {
        var match = new PlayedMatch("battle/manual-morale");
        match.driver.Run(0.5f);
        match.driver.Move(FindPart(1, match).placeOnStage.center);
        match.driver.Run(0.6f);
        var seen = match.driver.Dump();
        Assert.True(WindowSystem.IsOpen<PlayerTipWindowType>());
        Assert.Contains("image icon/speed", seen[seen.IndexOf(nameof(PlayerTipWindowType), StringComparison.Ordinal)..]);
        Assert.DoesNotContain("\"Morale\"", seen);
    }

    [Fact]
    public void ManualMoraleBuysOnlyAffordableBonuses()
    {
        var match = new PlayedMatch("battle/manual-morale"); // 9 points are left, and the next attack bonus costs 20
        match.driver.Run(0.5f);
        match.driver.Click("20");
        match.driver.Key(Key.D);
        Assert.Equal((1.02f, 1.02f, 4),
            (match.me.values.manualMorale.attack, match.me.values.manualMorale.speed, match.me.values.manualMorale.points));
        Assert.DoesNotContain("button \"5\"\n", match.driver.Dump()); // they cost too much now
    }

    [Fact]
    public void StrengthIsShownAfterMoraleChangeOrOnRequest()
    {
        var settings = UsersManager.instance.settings;
        settings.drawTipsStat = true;
        match.me.morale.SetMoraleLevel(1, Generic);
        match.driver.Run(1);
        Assert.Contains("105%", match.driver.Dump());
        match.driver.Run(3);
        Assert.DoesNotContain("105%", match.driver.Dump());
        settings.drawTipsStat = false;
        match.me.morale.SetMoraleLevel(2, Generic);
        match.driver.Run(1);
        Assert.DoesNotContain("110%", match.driver.Dump());
        match.driver.Click("icon/shield");
        match.driver.Run(1);
        Assert.Contains("110%", match.driver.Dump());
    }

    private WindowObject FindPart(int player) => FindPart(player, match);

    private static WindowObject FindPart(int player, PlayedMatch match)
        => match.gameplay.hud!.FindAllInChildren<WindowObject>().Where(part => part.description?.StartsWith("player") == true).ElementAt(player);

    private void RecordSound(SoundId sound, SoundPlace soundPlace) => heard.Add(sound.ToString());

    /// <summary>The height on the screen of the flag on the uppermost building.</summary>
    private static float FindHighestFlag(PlayedMatch match) => match.At(new Vector2(0, match.points.Max(point => point.position.y) + 140)).y;
}
