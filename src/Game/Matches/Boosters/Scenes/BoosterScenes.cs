using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events;
using VL2.Events.Scenes;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gallery.Scenes.Battle;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Scenes;
using VL2.Views.Ground;

namespace VL2.Matches.Scenes;

/// <summary>Gallery scenes with boosters: on the event page, before, during and after a battle, and as a reward.</summary>
internal static class BoosterScenes
{
    private static readonly int[] all = [13, 17, 21, 23, 24, 25, 26, 27, 28, 29, 31, 32];

    [GalleryScene("screens/event/boosters")]
    public static Node ShowEvent(Pictures pictures)
    {
        Describe();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        CustomEventScreen.Open(EventScenes.Number);
        WindowSystem.Find<CustomEventScreen>()!.Get<EventPagesComponent>()!.Select(EventPage.all.OfType<EventBattlePage>().Single());
        return new SceneBackground();
    }

    /// <summary>The choice of boosters before a battle, with one booster in the basket.</summary>
    [GalleryScene("screens/boosters")]
    public static Node Choose(Pictures pictures)
    {
        Describe();
        WindowSystem.Show<BoostersSelectionScreen>(screen => screen.OnParametersPass(pictures, EventScenes.Number));
        WindowSystem.Find<BoostersSelectionScreen>()!.Get<BoosterItemComponent>()!.OnPointerClicked(default);
        return new SceneBackground();
    }

    /// <summary>The window that sells a booster that the player doesn't have.</summary>
    [GalleryScene("screens/boosters/bake")]
    public static Node Bake(Pictures pictures)
    {
        var land = Choose(pictures);
        WindowSystem.Find<BoostersSelectionScreen>()!.FindAllInChildren<BoosterItemComponent>().Last().OnPointerClicked(default);
        return land;
    }

    [GalleryScene("battle/boosters")]
    public static Node Fight(Pictures pictures)
    {
        var setup = SkillAimingScenes.Prepare(7, 3, 2, 1, 4);
        foreach (var player in setup.matchingResult.connectedPlayers)
            player.user.hero = player.user.hero with { boosters = [new(28, 3), new(32, 3)] };
        return new MatchWithoutCountdown(pictures, setup, gameplay => gameplay.actor!.energy.AddEnergy(170));
    }

    [GalleryScene("screens/result/card-boosters"), GalleryMoment(6)]
    public static Node LookBack(Pictures pictures)
    {
        var match = SampleMatchEnd.Name(SampleMatchEnd.Describe("frozen-ring", winner: 0));
        match.players[1].boosters = [new(28, 3), new(32, 3)];
        WindowSystem.Show<CompletedMatchPlayerInfoPopupScreen>(card => card.OnParametersPass(match, match.players[1]));
        return new MapPicture(pictures, MapScenes.Find("frozen-ring"));
    }

    /// <summary>The end window of a lost battle, after which the player keeps one booster.</summary>
    [GalleryScene("screens/result/server/boosters"), GalleryMoment(6)]
    public static Node Lose(Pictures pictures)
    {
        var match = SampleMatchEnd.Name(SampleMatchEnd.Describe("two-fords", winner: 1));
        match.me!.boosters = [new(28, 3), new(32, 3)];
        SocialUtils.player.availablePlacement = [new() { name = $"{(int)FreeUse.Boosters}", countRemaining = 1 }];
        var server = SampleMatchEnd.Answer(isVictory: false, experience: 40, boosters: new() { protectedSlot = 1, burntSlots = [0] });
        WindowSystem.Show<CompletedMatchScreen>(screen => screen.OnParametersPass(match, server: server));
        return new MapPicture(pictures, MapScenes.Find("two-fords"));
    }

    /// <summary>The reveal of a new booster, with the number that the player has now.</summary>
    [GalleryScene("reveal/booster")]
    public static void Reveal()
    {
        Describe();
        WindowSystem.Show<OpenChestScreen>(screen
            => screen.OnParametersPass([], DropEntry.Of([new() { slots = [CraftManager.MakeCargo(GiftType.Booster, 28, 1)] }])));
    }

    private static void Describe()
    {
        var player = AdvancedPlayer.SignIn();
        EventScenes.Describe(player, reached: 128, taken: 4);
        ServerTables.instance.boosters.data = new() { commonBoosters = all, commonBoosterQuantityLimit = 3 };
        player.dailyBoosters.SetInfo(new() { skills = [17], remainingSeconds = 5 * 3600 });
        player.immunityBoosters.SetInfo(new() { boosters = [new() { boosterId = 32, immunitySeconds = 20 * 3600 }] });
        player.challenges.items[0].boosters = [new() { skillId = 28, count = 2 }, new() { skillId = 32, count = 1 },
            new() { skillId = 13, count = 3 }];
        var rules = CurrentEvent.Find(EventScenes.Number)!.rules;
        rules.name = "Gingerbread";
        rules.picture = "event/gingerbread";
        rules.color = "#93562a";
        rules.battle = new() { pointsForVictory = 10 };
        rules.boosters = new() { points = 10, slots = 2, level = 3, price = [new() { currency = new(Currency.Gems, 3) }] };
        rules.goods = null;
        SocialUtils.player.SetEvents([rules]);
        OfferScenes.Make();
    }
}
