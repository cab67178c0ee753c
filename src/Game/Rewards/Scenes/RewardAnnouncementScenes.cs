using Stage.Drawing;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards.Scenes;

/// <summary>Announcements over the main menu.</summary>
internal static class RewardAnnouncementScenes
{
    [GalleryScene("screens/new-level"), GalleryMoment(4)]
    public static Stage.Scene.Node ReachLevel(Pictures pictures) => ShowLevel(pictures, newHero: 0);

    [GalleryScene("screens/new-level/hero"), GalleryMoment(4)]
    public static Stage.Scene.Node MeetHero(Pictures pictures) => ShowLevel(pictures, newHero: 6);

    [GalleryScene("screens/welcome")]
    public static Stage.Scene.Node Welcome(Pictures pictures) => ShowWelcome(pictures, day: 3, taken: 2);

    [GalleryScene("screens/welcome/taken")]
    public static Stage.Scene.Node WelcomeBack(Pictures pictures) => ShowWelcome(pictures, day: 7, taken: 7);

    /// <summary>A level for which the server grants no rewards.</summary>
    [GalleryScene("screens/new-level/plain")]
    public static Stage.Scene.Node ReachPlainLevel(Pictures pictures) => ShowLevel(pictures, newHero: 0, bringsNothing: true);

    [GalleryScene("screens/parcel")]
    public static Stage.Scene.Node GetParcels(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        WindowSystem.Show<ParcelScreen>(screen => screen.OnParametersPass(["Ann", "Bartholomew"]));
        return land;
    }

    private static Stage.Scene.Node ShowLevel(Pictures pictures, int newHero, bool bringsNothing = false)
    {
        var land = MenuScenes.OpenMain(pictures);
        var level = SocialUtils.player.level;
        var reward = bringsNothing ? [] : new CostResources(gold: 200, gems: 10, runes: 20).ToCurrencies();
        WindowSystem.Show<NewLevelScreen>(screen =>
            screen.OnParametersPass(level - 1, level, reward, newHero == 0 ? null : HeroesManager.GetInfo(newHero)));
        return land;
    }

    private static Stage.Scene.Node ShowWelcome(Pictures pictures, int day, int taken)
    {
        var land = MenuScenes.OpenNew(pictures);
        CargoTO[][] gifts =
        [
            [Money(Currency.Gold, 150)], [CraftManager.MakeCargo(GiftType.Chest, 12, 1)], [Money(Currency.Gems, 10)],
            [Money(Currency.Gold, 250), CraftManager.MakeCargo(GiftType.Border, 13, 1)], [Money(Currency.Gems, 15)],
            [CraftManager.MakeCargo(GiftType.Chest, 13, 1)], [CraftManager.MakeCargo(GiftType.SkinHero, 4, 3)],
        ];
        SocialUtils.player.streakData.SetData(
        [
            new()
            {
                name = GiftOccasions.Welcome,
                items = [.. gifts.Select((gift,
                    i) => new StreakDataTO.Rewards { indexCondition = i, cargoes = gift, isAvailable = i < day, isCollected = i < taken })],
            },
        ]);
        WindowSystem.Show<WelcomePopupScreen>();
        return land;
    }

    private static CargoTO Money(Currency currency, int count)
        => new() { type = (int)GiftType.Currency, currency = new(currency, count) };
}
