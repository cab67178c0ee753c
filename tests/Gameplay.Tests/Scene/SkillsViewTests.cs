using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using Stage.Sounds;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests.Scene;

public sealed class SkillsViewTests : IDisposable
{
    private readonly PlayedMatch match = new();
    private readonly List<string> heard = [];

    public SkillsViewTests() => Sound.Played += RecordSound;

    private Player enemy => match.battle.players.players[1];

    public void Dispose() => Sound.Played -= RecordSound;

    [Fact]
    public void AnEffectIsSeenAndHeardAtItsTargetUntilItEnds()
    {
        var target = match.points.Find(point => point.owner != match.me)!;
        Cast(match.me, "chains", target);
        match.driver.Run(1);
        Assert.Equal(target.position.x, Assert.Single(Find("chain")).position.x);
        match.driver.Run(7);
        Assert.Empty(Find("chain"));
        Assert.Equal(["skill/chains", "skill/chains-end"], heard.Where(sound => sound.StartsWith("skill/chains")));
    }

    /// <summary>The hedge lasts for 8 seconds, and the wind for 10. Neither of them begins before a command is given.</summary>
    [Theory]
    [InlineData("hedge", 4, "skill/hedge-end")]
    [InlineData("weathercock", 5, "skill/weathercock-end")]
    public void SkillsTriggeredByACommandSoundUntilTheyEnd(string card, int times, string last)
    {
        Cast(match.me, card, match.points[0]);
        match.driver.Run(3);
        Assert.Equal([$"skill/{card}"], FindHeard());
        match.me.MoveUnits([match.points[0]], match.points.Find(point => point.owner == enemy)!, 1);
        match.driver.Run(12);
        Assert.Equal((times, last), (FindHeard().Count(sound => sound.EndsWith("-loop")), FindHeard().Last()));

        string[] FindHeard() => [.. heard.Where(sound => sound.StartsWith($"skill/{card}"))];
    }

    /// <summary>Each hop takes 0.4 seconds. Frogs that hop together cause only one or a few sounds, with silence between the hops.</summary>
    [Fact]
    public void FrogsAreHeardWheneverTheyHop()
    {
        var place = Vector2.zero;
        match.battle.units.Go(match.points[0], match.points[1], 5);
        match.driver.Run(1.5f);
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) place = unit.position;
        match.Cast(match.me, "leapfrog", place);
        match.driver.Run(0.3f);
        var first = heard.Count(sound => sound == "skill/hop");
        match.driver.Run(0.8f);
        Assert.Equal((true, 3 * first), (first > 0, heard.Count(sound => sound == "skill/hop")));
    }

    [Fact]
    public void SparksFlyFromBuildingsThatASkillStrengthens()
    {
        Cast(match.me, "balloon-gun", match.points[0]);
        match.driver.Run(0.3f);
        var sparks = match.gameplay.FindAllInChildren<Emitter>().Where(emitter => emitter.spray.picture == "effect/spark")
            .SelectMany(emitter => emitter.Particles.ToArray());
        Assert.Contains(sparks, spark => Vector2.Distance(spark.position, match.points[0].position) < 100);
    }

    [Fact]
    public void TheViewShakesWhenChainsHaveFallen()
    {
        Cast(match.me, "chains", match.points.Find(point => point.owner != match.me)!);
        match.driver.Run(0.1f);
        Assert.Equal(Vector2.zero, match.gameplay.camera.shake);
        match.driver.Run(0.2f);
        Assert.NotEqual(Vector2.zero, match.gameplay.camera.shake);
    }

    /// <summary>A late command can change the match so that a skill was never cast.</summary>
    [Fact]
    public void EffectDisappearsWhenMatchIsRolledBackBeforeIt()
    {
        var before = match.battle.SaveState();
        Cast(match.me, "chains", match.points.Find(point => point.owner != match.me)!);
        match.driver.Run(0.5f);
        Assert.Single(Find("chain"));
        match.battle.RestoreState(before);
        match.driver.Run(0.5f);
        Assert.Empty(Find("chain"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAlliesRecognisePaperArmy(bool isFriend)
    {
        var caster = isFriend ? match.me : enemy;
        match.points[0].SetOwner(caster);
        Cast(caster, "paper-army", match.points[0]);
        match.driver.Run(0.5f);
        match.battle.units.Go(match.points[0], match.points[1], 5);
        match.driver.Run(1.5f);
        Assert.Equal((isFriend, isFriend),
            (heard.Contains("skill/paper-army"), FindAll(match).Any(quad => quad.picture.id.name == "unit/paper/doll")));
    }

    [Theory]
    [InlineData("chains", true)]
    [InlineData("paper-army", false)]
    public void SkinEffectsDontRevealHiddenSkillsToEnemies(string card, bool isSeen)
    {
        var match = new PlayedMatch("battle/dressed/one");
        var caster = match.battle.players.players.First(player => !match.gameplay.perception.IsOurs(player));
        var sign = ((EffectSpray)caster.GetLook()!.effects!.castEffect!.layers[0]).picture;
        match.points[0].SetOwner(card == "chains" ? match.me : caster);
        match.Cast(caster, card, match.points[0].position);
        match.driver.Run(0.3f);
        Assert.Equal(isSeen, match.gameplay.FindAllInChildren<Emitter>().Any(emitter => emitter.spray.picture == sign));
    }

    [Fact]
    public void ClothesCanChangeHowASkillSounds()
    {
        var match = new PlayedMatch("battle/dressed/one");
        SlotSkillInfo? card = null;
        foreach (var item in match.battle.skills.items)
            if (item.owner == match.me && item.values.slotIndex == 2) card ??= item.skillInfo;
        var usual = card!.mods;
        card.mods = [.. usual, new SkillSfx { sfxOnUse = "skill/frozen", skinIndex = match.me.userInfo!.hero.skinHeroIndex }];
        match.me.SetEnergyLevel(1000);
        match.me.ActivateSkillElement(2, 0, match.points.Find(point => point.owner == match.me)!.position);
        match.driver.Run(0.3f);
        card.mods = usual;
        Assert.Equal("skill/frozen", heard.Last());
    }

    [Fact]
    public void TunnellingUnitsShowMounds()
    {
        foreach (var point in match.points) point.SetOwner(match.me);
        Cast(match.me, "tunnel", match.points[0]);
        match.points[0].garrison.Go(match.points[1], 5);
        match.driver.Run(0.5f);
        Assert.Empty(Find("mound"));
        match.driver.Run(1);
        Assert.Equal(3, Find("mound").Count());
    }

    [Fact]
    public void FloatingUnitsShowTheirEffect()
    {
        var layer = new EffectCircle { picture = "effect/ember", count = 1, size = new(new Curve.Key(0, 1)) };
        var weightless = PlayedMatch.FindSkill("cold-ring").Copy();
        weightless.items[0].modificators = [new UnitsGravity { visualEffects = [new() { everyObjectEffect = new() { layers = [layer] } }] }];
        var group = match.battle.units.Go(match.points.Find(point => point.owner == enemy)!, match.points[0], 5)!;
        match.driver.Run(1.5f);
        var place = Vector2.zero;
        foreach (var unit in group.units) place = unit.position;
        match.battle.skills.StartSkillForPlayer(match.me, place, weightless, checkCooldown: false);
        match.driver.Run(1);
        var floating = 0;
        foreach (var unit in group.units) floating += unit.hold.isInAir ? 1 : 0;
        Assert.NotEqual(0, floating);
        Assert.Equal(floating, FindAll(match).Count(quad => quad.picture.id == layer.picture));
    }

    [Fact]
    public void AimingPreviewsSkillEffect()
    {
        var aiming = new PlayedMatch("battle/aim-tunnel");
        aiming.driver.Run(0.5f);
        Assert.Single(FindAll(aiming), quad => quad.picture.id == "effect/skill/hole");
        aiming.gameplay.playerInput!.skills.DeselectCard();
        aiming.driver.Run(0.5f);
        Assert.DoesNotContain(FindAll(aiming), quad => quad.picture.id == "effect/skill/hole");
    }

    /// <summary>Custom maps can contain skills of their own. Even with an absurd effect, a player must still be able to leave such a match.</summary>
    [Theory]
    [InlineData(1_000_000, 1, 100_000)]
    [InlineData(1000, 1000, 100)]
    public void EffectDrawsLimitedNumberOfPictures(int count, float size, int most)
    {
        var layer = new EffectCircle { picture = "effect/ember", count = count, size = new(new Curve.Key(0, size)) };
        var hedge = PlayedMatch.FindSkill("hedge").Copy();
        hedge.items[0].modificators[0].visualEffects = [new() { spanEffects = [new() { layers = [layer] }], spanStep = 1e-6f }];
        match.battle.skills.StartSkillForPlayer(match.me, match.points[0].position, hedge, checkCooldown: false);
        match.driver.Run(0.1f);
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(1);
        Assert.InRange(FindAll(match).Count(quad => quad.picture.id == layer.picture), 1, most);
    }

    private void RecordSound(SoundId sound, SoundPlace soundPlace)
    {
        if (sound.ToString().StartsWith("skill/")) heard.Add(sound.ToString());
    }

    private void Cast(Player caster, string card, PointInfo target) => match.Cast(caster, card, target.position);

    private IEnumerable<Quad> Find(string picture) => FindAll(match).Where(quad => quad.picture.id.name == $"effect/skill/{picture}");

    private static IEnumerable<Quad> FindAll(PlayedMatch match)
        => match.gameplay.FindAllInChildren<SpriteBatch>().SelectMany(spriteBatch => spriteBatch.Quads.ToArray());
}
