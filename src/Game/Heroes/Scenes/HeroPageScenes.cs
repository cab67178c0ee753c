using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Heroes.Scenes;

/// <summary>The page of a hero at different levels.</summary>
internal static class HeroPageScenes
{
    [GalleryScene("screens/hero")]
    public static Node OpenGrown(Pictures pictures) => Open(pictures, level: 13);

    [GalleryScene("screens/hero/young")]
    public static Node OpenYoung(Pictures pictures)
    {
        var land = Open(pictures, level: 1);
        SocialUtils.player.qualifications = [new() { heroId = 1, count = 3, max = 5 }];
        SocialUtils.player.RaiseCallback(CallbackEventType.HeroesChanged);
        return land;
    }

    /// <summary>The page for a new player, who hasn't unlocked any features.</summary>
    [GalleryScene("screens/hero/new")]
    public static Node OpenNew(Pictures pictures)
    {
        var land = Open(pictures, level: 1);
        var player = SocialUtils.player;
        foreach (var own in player.heroes)
            own.SetInfo(player, new() { clientId = own.heroId, level = int.Min(own.level, 1), rank = 1, souls = 25, emotions = [1, 2, 3, 4, 5, 6] });
        AccountScenes.BeNew();
        player.qualifications = [.. player.heroes.Select(hero => new QualificationItemTO { heroId = hero.heroId, max = 5 })];
        player.RaiseCallback(CallbackEventType.HeroesChanged);
        return land;
    }

    /// <summary>A hero whose next level brings a gift.</summary>
    [GalleryScene("screens/hero/gift")]
    public static Node OpenBeforeGift(Pictures pictures) => Open(pictures, level: 9);

    [GalleryScene("screens/hero/complete")]
    public static Node OpenComplete(Pictures pictures) => Open(pictures, level: 30);

    [GalleryScene("screens/hero/no-souls")]
    public static Node OpenWithoutSouls(Pictures pictures) => Open(pictures, level: 13, souls: 3);

    [GalleryScene("screens/hero/no-gold")]
    public static Node OpenWithoutGold(Pictures pictures) => Open(pictures, level: 13, gold: 50);

    [GalleryScene("screens/hero/no-rank")]
    public static Node OpenWithoutRank(Pictures pictures) => Open(pictures, level: 20);

    /// <summary>A hero whose next level unlocks gear.</summary>
    [GalleryScene("screens/hero/better-gear")]
    public static Node OpenBeforeGear(Pictures pictures)
    {
        BagScenes.Fill(level: 14).features.SetData(1L << (int)FeatureId.Gear);
        WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, heroId: 1));
        return new SceneBackground();
    }

    /// <summary>A hero who hasn't joined yet.</summary>
    [GalleryScene("screens/hero/missing")]
    public static Node OpenMissing(Pictures pictures) => Open(pictures, hero: 8);

    /// <summary>A hero who can be won in the current event.</summary>
    [GalleryScene("screens/hero/in-event")]
    public static Node OpenInEvent(Pictures pictures)
    {
        const int OpenStage = 130, Seconds = 200_000;
        var land = Open(pictures, hero: 8);
        var player = SocialUtils.player;
        player.SetInfo(new()
        {
            userId = 1, name = player.userName, exp = player.experience,
            updateMask = (long)ProfileRequestMask.Challenges,
            challenges = new() { items = [new() { id = OpenStage, phase = (int)ChallengePhase.Active, sec = Seconds }] },
            hero90 = new() { tillSec = Seconds, heroes = [new() { heroId = 8, value = 85 }] },
        });
        return land;
    }

    /// <summary>A hero who isn't the leader, but could be.</summary>
    [GalleryScene("screens/hero/other")]
    public static Node OpenOther(Pictures pictures) => Open(pictures, hero: 2);

    /// <summary>A hero who, after a second, reaches a level with a new bonus.</summary>
    [GalleryScene("screens/hero/grows")]
    public static Node OpenGrowing(Pictures pictures)
    {
        var land = Open(pictures, level: 14);
        land.Add(new DelayedUpgrade());
        return land;
    }

    private static Node Open(Pictures pictures, int level = 13, int hero = 1, int souls = 25, int gold = 12_345)
    {
        SignIn(level, souls, gold);
        WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero));
        return new SceneBackground();
    }

    private static void SignIn(int level, int souls = 25, int gold = 12_345)
        => AdvancedPlayer.SignIn(level, souls: souls, gold: gold).features.SetData(1 << (int)FeatureId.Season | 1 << (int)FeatureId.HeroLeagues, []);

    private sealed class DelayedUpgrade : Node
    {
        private float time;

        protected override void Update(float elapsed)
        {
            base.Update(elapsed);
            var before = time;
            time += elapsed;
            if (before >= 1 || time < 1) return;
            SignIn(level: 15);
            WindowSystem.Find<HeroMainScreen>()!.Get<HeroMainComponent>()!.OnUpgrade();
        }
    }
}
