using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.HUD;
using VL2.Gameplay.SkillVariants;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>The skill bar while no skill is being aimed.</summary>
internal static class SkillBarScenes
{
    private const int Chains = 8, Silence = 20, StickyFingers = 30;

    /// <summary>Skills that are ready, and skills that are cooling down.</summary>
    [GalleryScene("battle/skills")]
    public static Node OpenBar(Pictures pictures)
        => new MatchWithoutCountdown(pictures, SkillAimingScenes.Prepare(Chains, Chains, Chains, Chains, Chains), gameplay =>
        {
            var (me, skills) = (gameplay.actor!, gameplay.battle.skills);
            me.energy.AddEnergy(170);
            for (var slot = 1; slot < 4; slot++) skills.FindItemBySlotIndex(me, slot)!.cooldown = 5.6f * slot;
        });

    /// <summary>A card that an artifact adds after the hero's own cards. The card needs no energy.</summary>
    [GalleryScene("battle/added-skill")]
    public static Node OpenAdded(Pictures pictures)
    {
        const int Bookmark = 524;
        var setup = SkillAimingScenes.Prepare(7, 3, 2);
        setup.matchingResult.connectedPlayers.First(player => !player.isBot).user.hero.gear = [new(Bookmark, 0, 0)];
        return new MatchWithoutCountdown(pictures, setup, gameplay => gameplay.actor!.energy.AddEnergy(170));
    }

    /// <summary>A card and a talent that are improved by artifacts, and a second booster with the same card. The card's tooltip is open.</summary>
    [GalleryScene("battle/skill-with-artifact")]
    public static Node OpenWithArtifact(Pictures pictures)
    {
        const int WeatherRake = 501, Epaulette = 515, Hail = 13, FinestHour = 2;
        var setup = SkillAimingScenes.Prepare(Hail, 3, 11, 2);
        var hero = setup.matchingResult.connectedPlayers.First(player => !player.isBot).user.hero;
        (hero.talent, hero.gear, hero.boosters) = (new(FinestHour, 1), [new(WeatherRake, 0, 0), new(Epaulette, 0, 1)], [new(3, 1), new(Hail, 1)]);
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            gameplay.actor!.energy.AddEnergy(170);
            gameplay.hud!.Get<HeroSkillComponent>()!.OnPointerEntered(default);
        });
    }

    /// <summary>The player has just cast a card that an artifact improves.</summary>
    [GalleryScene("battle/skill-with-artifact/cast")]
    public static Node CastWithArtifact(Pictures pictures)
    {
        const int WeatherRake = 501, Hail = 13;
        var setup = SkillAimingScenes.Prepare(Hail, 3, 11, 2);
        foreach (var player in setup.matchingResult.connectedPlayers)
            (player.user.hero.skills, player.user.hero.gear) = ([new(Hail, 1), new(3, 1), new(11, 1)], [new(WeatherRake, 0, 0)]);
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            var (me, other) = (gameplay.actor!, gameplay.battle.players.players[1]);
            me.energy.AddEnergy(500);
            me.ActivateSkillElement(0, 0, gameplay.points.First(point => point.info.owner == other).info.position);
            Coroutines.RunWaitSeconds(() => gameplay.battle.Pause(), 0.25f, gameplay); // keeps the short flash of the cast visible
        });
    }

    /// <summary>The player has just stolen a skill, which is shown in the last slot.</summary>
    [GalleryScene("battle/stolen-skill")]
    public static Node OpenStolen(Pictures pictures)
        => new MatchWithoutCountdown(pictures, SkillAimingScenes.Prepare(9, 12, 18, StickyFingers), gameplay =>
        {
            var (me, other) = (gameplay.actor!, gameplay.battle.players.players[1]);
            other.energy.AddEnergy(500);
            other.ActivateSkillElement(0, 0, gameplay.battle.gameplay.points.Find(point => point.owner == me)!.position);
            gameplay.battle.AdvanceTick();
            me.energy.AddEnergy(500);
            me.ActivateSkillElement(3, 0, default);
        });

    /// <summary>The tooltip of a skill.</summary>
    [GalleryScene("battle/skill-tip")]
    public static Node OpenTip(Pictures pictures)
        => new MatchWithoutCountdown(pictures, SkillAimingScenes.Prepare(Chains), gameplay =>
        {
            gameplay.actor!.energy.AddEnergy(70);
            gameplay.hud!.Get<HeroSkillComponent>()!.OnPointerEntered(default);
        });

    /// <summary>
    /// A hero with full energy, whose talent has reached the first of three further forms. One slot is empty, and one skill has no uses left.
    /// </summary>
    [GalleryScene("battle/talent")]
    public static Node OpenTalent(Pictures pictures) => OpenTalent(pictures, isExplained: false);

    [GalleryScene("battle/talent-tip")]
    public static Node OpenTalentTip(Pictures pictures) => OpenTalent(pictures, isExplained: true);

    /// <summary>The tooltip of a talent with its next form, and the progress towards it.</summary>
    [GalleryScene("battle/talent-tip/grows")]
    public static Node OpenGrowingTalentTip(Pictures pictures) => OpenGrowingTalent(pictures, kills: 312);

    [GalleryScene("battle/talent-tip/grown")]
    public static Node OpenGrownTalentTip(Pictures pictures) => OpenGrowingTalent(pictures, kills: 460);

    /// <summary>The player's hero is silenced by an opponent, and can't gain energy.</summary>
    [GalleryScene("battle/silence")]
    public static Node OpenSilence(Pictures pictures)
    {
        var setup = SkillAimingScenes.Prepare(7, 3, 2);
        setup.matchingResult.connectedPlayers.First(player => player.isBot).user.hero.skills = [new(Silence, 1)];
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            var (me, judge) = (gameplay.actor!, gameplay.battle.players.players[1]);
            foreach (var player in new[] { me, judge }) player.energy.AddEnergy(270);
            judge.ActivateSkillElement(0, 0, gameplay.points.First(point => point.info.owner == me).info.position);
        });
    }

    private static Node OpenGrowingTalent(Pictures pictures, int kills)
    {
        const int FinestHour = 2;
        var setup = SkillAimingScenes.Prepare(7, 3, 11, 2);
        setup.matchingResult.connectedPlayers.First(player => !player.isBot).user.hero.talent = new(FinestHour, 1);
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            var me = gameplay.actor!;
            me.values.kills = kills;
            me.energy.AddEnergy(me.energy.maxSkillEnergy);
            gameplay.hud!.FindAllInChildren<HeroSkillComponent>().Last().OnPointerEntered(default);
        });
    }

    private static Node OpenTalent(Pictures pictures, bool isExplained)
    {
        var setup = SkillAimingScenes.Prepare(7, 3, 0, 2);
        var talent = new HeroTalentSkillHeader
        {
            levels = [new() { level = 1, skill = FindCard(4) }],
            variants =
            [
                new() { skill = FindCard(5), filter = new UnitKills { minUnitKills = 30 } },
                new() { skill = FindCard(6), filter = new UnitKills { minUnitKills = 60 } },
                new() { skill = FindCard(1), filter = new UnitKills { minUnitKills = 90 }, IsAvailable = false },
            ],
        };
        var gifted = setup with { findHero = (id, level) => AddTalent(setup.findHero(id, level), talent) };
        return new MatchWithoutCountdown(pictures, gifted, gameplay =>
        {
            var me = gameplay.actor!;
            (me.values.kills, gameplay.battle.skills.FindItemBySlotIndex(me, 1)!.values.usesLeft) = (52, 0);
            me.energy.AddEnergy(me.energy.maxSkillEnergy);
            if (isExplained) gameplay.hud!.FindAllInChildren<HeroSkillComponent>().Last().OnPointerEntered(default);
        });
    }

    private static HeroInfo? AddTalent(HeroInfo? hero, HeroTalentSkillHeader talent)
    {
        if (hero == null) return null;
        var gifted = DataAsset.Instantiate(hero);
        gifted.talentSkills = [new() { skill = talent }];
        return gifted;
    }

    private static SlotSkillInfo FindCard(int clientId)
        => DatabaseManager.instance.matches.FindCard(clientId)!.skill!;
}
