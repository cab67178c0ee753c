using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Accounts;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Rewards.Scenes;

/// <summary>Chests that open, and each kind of thing that can be in them.</summary>
internal static class RevealScenes
{
    private const int NewCardId = 8;

    private static readonly DropItemResponseTO much = new()
    {
        currencies = [new(Currency.Gold, 480), new(Currency.Gems, 5), new(Currency.Runes, 15)],
        challengePoints = [new() { challengeId = ChallengesTO.BattlePass, count = 20 }],
        cards = [.. Enumerable.Range(1, 8).Select(card => new DropItemResponseTO.CardTO { skillId = card, count = 25 * card })],
        souls = [.. Enumerable.Range(1, 6).Select(hero => new DropItemResponseTO.SoulTO { heroId = hero, count = 2 * hero })],
        heroes = [7, 8],
    };

    [GalleryScene("reveal/chest")]
    public static void Chest() => Open([15], much);

    [GalleryScene("reveal/chest-opening")]
    public static void OpenChest() => Open([14], much).LeadOn();

    [GalleryScene("reveal/chests")]
    public static void Chests() => Open([11, 12, 13, 14], much);

    [GalleryScene("reveal/chests-opening")]
    public static void OpenChests() => Open([11, 12, 13, 14], much).LeadOn();

    [GalleryScene("reveal/resource")]
    public static void Resource() => Open([], new() { currencies = [new(Currency.Gold, 12)] });

    [GalleryScene("reveal/resources")]
    public static void Resources() => Open([], much);

    [GalleryScene("reveal/souls")]
    public static void Souls() => Open([], new() { souls = [new() { heroId = 2, count = 12 }] });

    [GalleryScene("reveal/card")]
    public static void Card() => Open([], new() { cards = [new() { skillId = 5, count = 25 }] });

    [GalleryScene("reveal/card-new")]
    public static void NewCard() => Open([], new() { cards = [new() { skillId = NewCardId, count = 1 }] });

    [GalleryScene("reveal/emotion")]
    public static void Emotion() => Open([], new() { emotions = [new() { id = 11 }] });

    [GalleryScene("reveal/hero")]
    public static void Hero() => Open([], new() { heroes = [3] });

    /// <summary>As somebody sees it who is at home.</summary>
    [GalleryScene("reveal/hero-home")]
    public static Node HeroAtHome(Pictures pictures)
    {
        MenuScenes.SignIn(exp: 5200, heroes: 6, chests: 0);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Show<OpenChestScreen>(screen => screen.OnParametersPass([], DropEntry.Of([new() { heroes = [3] }])));
        return new Land();
    }

    [GalleryScene("reveal/sum-small")]
    public static void SmallSum() => Open([], new() { currencies = [new(Currency.Gold, 12)], cards = [new() { skillId = 1, count = 2 }] }).OpenAll();

    [GalleryScene("reveal/sum")]
    public static void Sum() => Open([], much).OpenAll();

    private static ContentComponent Open(int[] chests, DropItemResponseTO drop)
    {
        AccountScenes.SignIn();
        Receive(cardCount: NewCardId - 1);
        Receive(cardCount: NewCardId);
        return WindowSystem.Show<OpenChestScreen>(
            screen => screen.OnParametersPass([.. chests.Select(id => ChestsManager.GetItem(id)!)], DropEntry.Of([drop])))!.Get<ContentComponent>()!;
    }

    /// <summary>What the player has after the drop.</summary>
    private static void Receive(int cardCount)
    {
        ServerTables.instance.skillsCraft.data = new() { items = [new() { up = [new() { cards = 50, gold = 100 }] }] };
        ServerTables.instance.heroes.data = new()
        {
            heroes = [new() { clientId = 2, upgrades = [new() { level = 1, upgradeCosts = [new() { souls = new() { count = 20 } }] }] }],
        };
        SocialUtils.GetActive().SetLocalProfile(new()
        {
            userId = 1,
            updateMask = (long)(ProfileRequestMask.Skills | ProfileRequestMask.Heroes),
            skills = [.. Enumerable.Range(1, cardCount).Select(card => new ProfileResponseTO.UserSkillTO { id = card, clientId = card, level = 1, cards = 38 })],
            heroes = [new() { clientId = 2, level = 1, souls = 15 }],
        });
    }
}
