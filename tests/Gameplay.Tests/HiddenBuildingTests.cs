using KX;
using KX.Content;
using Stage.Scene;
using Stage.Sounds;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests;

/// <summary>Tests in a match at night: the player owns one building, and the enemy owns another one that the player can't see.</summary>
public sealed class HiddenBuildingTests : IDisposable
{
    private readonly PlayedMatch match;
    private readonly List<string> heard = [];

    public HiddenBuildingTests()
    {
        PlayerPrefs.SetBool("Battle.Knows.Graveyard", true); // otherwise the match would stop to explain the graveyard
        match = new("battle/fog");
        Sound.Played += RecordSound;
    }

    private Player enemy => match.battle.players.players[1];

    public void Dispose() => Sound.Played -= RecordSound;

    [Fact]
    public void UpgradeSoundsAreHeardOnlyByOwner()
    {
        Build(FindPoint(enemy, isSeen: false));
        Build(FindPoint(enemy, isSeen: true));
        Assert.DoesNotContain(heard, sound => sound.StartsWith("building/upgrade"));
        Build(FindPoint(match.me, isSeen: true));
        Assert.Contains("building/upgrade-begin", heard);
        Assert.Contains("building/upgrade-end", heard);
    }

    [Theory]
    [InlineData(0, false, true)]
    [InlineData(1, false, false)]
    [InlineData(1, true, true)]
    public void SoundsInFogAreHeardOnlyByTheirOwner(int side, bool isSeen, bool isHeard)
    {
        var owner = match.battle.players.players[side];
        var place = FindPoint(enemy, isSeen).position;
        match.battle.host.view.PlaySound("building/fall", owner, place);
        Assert.Equal(isHeard, heard.Contains("building/fall"));
        heard.Clear();
        match.Cast(owner, "balloon-gun", place);
        match.driver.Run(0.1f);
        Assert.Equal(isHeard, heard.Exists(sound => sound.StartsWith("skill/")));
    }

    /// <summary>
    /// A number that changed at once would reveal when an army leaves, and whether it's a paper army. In the dark, the last number seen remains.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HiddenGarrisonNumberIsFaintAndDoesntReactToChanges(bool isKnown)
    {
        var point = FindPoint(isKnown ? match.me : enemy, isSeen: isKnown);
        var hud = match.gameplay.points[point.index].hud;
        var count = hud.Children.OfType<Label>().First();
        if (!isKnown)
        {
            match.battle.GetModule<VL2.Gameplay.Modules.FogOfWar.Module>()!.Reveal(match.me, point.position, 100);
            match.driver.Run(10); // the building is in the dark again
        }
        var seen = isKnown ? "20" : count.text;
        point.garrison.value = 40;
        match.driver.Run(2);
        point.garrison.value = 20;
        match.driver.Run(0.05f);
        Assert.Equal(seen, count.text);
        Assert.Equal((isKnown, isKnown), (count.scale.x > 1.01f, hud.alpha == 1));
    }

    /// <summary>A "?" at the player's own flag would look as if they couldn't count their own soldiers.</summary>
    [Fact]
    public void LostBuildingShowsNumberUntilFlagChanges()
    {
        match.battle.SubtractFlags(BattleFlags.ShowAllClouds);
        var point = FindPoint(match.me, isSeen: true);
        var view = match.gameplay.points[point.index];
        var seen = new List<(bool isMine, bool isSecret)>();
        point.SetOwner(enemy);
        for (var i = 0; i < 40; i++)
        {
            match.driver.Run(0.03f);
            seen.Add((view.visual.currentVisualOwner == match.me, view.hud.isSecret));
        }
        Assert.Equal([(true, false), (false, true)], seen.Distinct());
    }

    [Fact]
    public void PlagueRevealsGarrisonToItsCaster()
    {
        var point = FindPoint(enemy, isSeen: true);
        point.garrison.value = 20;
        match.battle.SubtractFlags(BattleFlags.ShowAllClouds);
        Assert.False(match.gameplay.perception.IsCountKnown(point));
        match.Cast(match.me, "plague", point.position);
        match.driver.Run(0.2f);
        Assert.True(match.gameplay.perception.IsCountKnown(point));
    }

    /// <summary>Smoke hides the number even from the tower's owner, because nobody in the smoke can see anything.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void SmokeHidesGarrisonFromAllButItsCaster(int thrower, bool isKnown)
    {
        var tower = FindPoint(thrower == 0 ? enemy : match.me, isSeen: true);
        tower.baseModule.SetBuildingInfo(tower.owner.buildings.Find(PointInfo.Type.Tower, 1));
        match.Cast(match.battle.players.players[thrower], "smoke", tower.position);
        match.driver.Run(0.2f);
        Assert.Equal(isKnown, match.gameplay.perception.IsCountKnown(tower));
    }

    [Fact]
    public void ABuildingIsSeenAsSoonAsAPartOfItIs()
    {
        var point = FindPoint(enemy, isSeen: false);
        for (var i = 0; i < 20; i++)
        {
            match.battle.GetModule<VL2.Gameplay.Modules.FogOfWar.Module>()!.Reveal(match.me, point.position + new Vector2(214, 0), 180);
            match.driver.Run(0.03f);
        }
        Assert.False(match.gameplay.perception.IsVisible(point.position));
        Assert.True(match.gameplay.perception.IsVisible(point));
    }

    [Fact]
    public void PauseDoesntRevealHiddenGarrison()
    {
        match.battle.Pause();
        Assert.False(match.gameplay.perception.IsCountKnown(FindPoint(enemy, isSeen: false)));
    }

    /// <summary>Finds a building of this player. The enemy has only one in the dark, and gets another one beside the player's if needed.</summary>
    private PointInfo FindPoint(Player owner, bool isSeen)
    {
        var points = match.points.Where(point => match.gameplay.perception.IsVisible(point) == isSeen);
        if (points.FirstOrDefault(point => point.owner == owner) is { } found) return found;
        var taken = points.First(point => point.owner != match.me || owner == match.me);
        taken.SetOwner(owner);
        return taken;
    }

    private void Build(PointInfo point)
    {
        point.baseModule.SetLevel(1);
        point.garrison.value = 40;
        point.owner.UpgradeBuildings([point], InputAction.UpgradeToNextLevel);
        match.driver.Run(12);
        Assert.Equal(2, point.parameters.level);
    }

    private void RecordSound(SoundId sound, SoundPlace soundPlace) => heard.Add(sound.ToString());
}
