using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop.Scenes;
using static VL2.ServerApi.GiftKinds;

namespace VL2.Rewards.Scenes;

/// <summary>Chests that open, and rewards of different types.</summary>
internal static class RevealScenes
{
    private const int NewCardId = 8, Minefield = 15, Overcharge = 21, League = 4;

    private static readonly CargoTO[] much =
    [
        Make(Currency.Gold, 4800), Make(Currency.Gems, 5), Make(Currency.Runes, 15), Make(GiftType.ChallengePoint, ChallengesTO.BattlePass, 20),
        .. Enumerable.Range(1, 8).Select(card => Make(GiftType.Card, card, 25 * card)),
        .. Enumerable.Range(1, 6).Select(hero => Make(GiftType.Soul, hero, 2 * hero)),
        Make(GiftType.Hero, 7, 1), Make(GiftType.Hero, 8, 1),
    ];

    private static readonly CargoTO[] moreResources =
    [
        Make(Currency.SpareParts, 40), Make(GiftType.MetaQuestDailyTokens, 0, 3), Make(GiftType.MetaQuestWeeklyTokens, 0, 2),
        .. Enumerable.Range(1, 6).Select(hero => Make(GiftType.HeroSkillPoints, hero, hero)),
    ];

    [GalleryScene("reveal/chest")]
    public static void Chest() => Open([14], much);

    [GalleryScene("reveal/chests")]
    public static void Chests() => Open([11, 12, 13, 14], much);

    /// <summary>The end of a reveal, which offers another chest of the same type.</summary>
    [GalleryScene("reveal/one-more")]
    public static void OneMore()
    {
        ShopScenes.Fill(AdvancedPlayer.SignIn());
        var chest = ChestsManager.GetItem(14)!;
        WindowSystem.Show<OpenChestScreen>(screen =>
            screen.OnParametersPass([chest], DropEntry.Of([new() { slots = [.. much.Take(6)] }])))!.Get<ContentComponent>()!.OpenAll();
    }

    [GalleryScene("reveal/resource")]
    public static void Resource() => Open([], Make(Currency.Gold, 4800));

    [GalleryScene("reveal/resources")]
    public static void Resources() => Open([], much);

    /// <summary>More types of resources than fit in full size.</summary>
    [GalleryScene("reveal/resources/many")]
    public static void ManyResources() => Open([], [.. much.Take(4), .. moreResources]);

    [GalleryScene("reveal/souls")]
    public static void Souls() => Open([], Make(GiftType.Soul, 2, 12));

    [GalleryScene("reveal/card")]
    public static void Card() => Open([], Make(GiftType.Card, 5, 25));

    [GalleryScene("reveal/card-new")]
    public static void NewCard() => Open([], Make(GiftType.Card, NewCardId, 1));

    /// <summary>A card that only one hero could use before.</summary>
    [GalleryScene("reveal/card-for-all")]
    public static void CardForAll() => Open([], Make(GiftType.Card, Overcharge, 1));

    /// <summary>Rewards of new players: a card whose slot is still locked, and copies of a card that they already have.</summary>
    [GalleryScene("reveal/cards-for-newcomer")]
    public static void NewcomersCards() => Open([], victories: 2, Make(GiftType.Card, NewCardId, 1), Make(GiftType.Card, 5, 2));

    [GalleryScene("reveal/pouch"), GalleryMoment(6)]
    public static void Pouch() => Open([11], victories: 2, Make(Currency.Gold, 12), Make(GiftType.Card, 5, 2));

    /// <summary>A pouch that was opened together with the reward for medals: a second pouch, or a hero.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> WithMedals()
        => from scene in new (string name, int[] chests, CargoTO thing)[]
           {
               ("pouch", [11, 11], Make(GiftType.Card, 1, 3)), ("hero", [11], Make(GiftType.Hero, 6, 1)),
           }
           select ($"reveal/medals-{scene.name}", (Func<Pictures, Node>)(_ =>
           {
               AccountScenes.SignIn();
               Receive([1, 5]);
               var entries = DropEntry.Of(
               [
                   new() { slots = [Make(Currency.Gold, 12), Make(GiftType.Card, 5, 2)] },
                   new() { medals = 8, slots = [Make(Currency.Gold, 14), scene.thing] },
               ]);
               WindowSystem.Show<OpenChestScreen>(screen => screen.OnParametersPass(
                   Array.ConvertAll(scene.chests, id => ChestsManager.GetItem(id)!), entries, () => Localization.Get("Reveal|WithMedals", 8)));
               return new SceneBackground();
           }));

    /// <summary>A new card together with the other rewards of its chest.</summary>
    [GalleryScene("reveal/satchel"), GalleryMoment(6)]
    public static void Satchel() => Open([12], victories: 2,
        Make(Currency.Gold, 66), Make(GiftType.Soul, 2, 2), Make(GiftType.Card, 5, 3), Make(GiftType.Card, NewCardId, 2));

    [GalleryScene("reveal/emotion")]
    public static void Emotion() => Open([], Make(GiftType.Emotion, 11, 1));

    /// <summary>A border around the player's portrait.</summary>
    [GalleryScene("reveal/border")]
    public static void Border() => Open([], Make(GiftType.Border, 15, 1));

    [GalleryScene("reveal/sum-of-looks")]
    public static void SumOfLooks() => Open([], Make(GiftType.Border, 15, 1), Make(GiftType.Avatar, 2, 1), Make(GiftType.Hero, 3, 1)).OpenAll();

    /// <summary>A reward that has no reveal step of its own.</summary>
    [GalleryScene("reveal/thing")]
    public static void Thing() => Open([], Make(GiftType.HeroInventoryItem, 0, 3));

    [GalleryScene("reveal/thing-of-hero")]
    public static void ThingOfHero() => Open([], Make(GiftType.SkinHero, 2, 1));

    /// <summary>New puzzle pieces of a uniform.</summary>
    [GalleryScene("reveal/piece")]
    public static void Piece() => Open([], new CargoTO
    {
        type = (int)GiftType.SkinRaceUnitPart, skinRaceUnitPart = new() { raceId = 1, skinIndex = 1, parts = 4, partsMax = ProfileSkin.AllParts },
    });

    [GalleryScene("reveal/hero")]
    public static void Hero() => Open([], Make(GiftType.Hero, 3, 1));

    /// <summary>A new hero in the main menu, whose page can be opened immediately.</summary>
    [GalleryScene("reveal/hero-home")]
    public static Node HeroAtHome(Pictures pictures)
    {
        MenuScenes.SignIn(exp: 5200, heroes: 6, chests: 0);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Show<OpenChestScreen>(screen => screen.OnParametersPass([], DropEntry.Of([new() { slots = [Make(GiftType.Hero, 3, 1)] }])));
        return new SceneBackground();
    }

    [GalleryScene("reveal/sum-small")]
    public static void SmallSum() => Open([], Make(Currency.Gold, 12), Make(GiftType.Card, 1, 2)).OpenAll();

    [GalleryScene("reveal/sum")]
    public static void Sum() => Open([], much).OpenAll();

    private static ContentComponent Open(int[] chests, params CargoTO[] things) => Open(chests, victories: 70, things);

    private static ContentComponent Open(int[] chests, int victories, params CargoTO[] things)
    {
        AccountScenes.SignIn();
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Statistics, stat = AccountScenes.Win(victories) });
        int[] cards = [.. Enumerable.Range(1, NewCardId - 1), Minefield];
        Receive(cards);
        Receive([.. cards.Union(things.Select(thing => thing.card?.skillId ?? NewCardId))]);
        SocialUtils.player.SetLeague(new() { leagueIndex = League });
        ServerTables.instance.chests.data = new()
        {
            chestConfigs = [new() { clientId = 14, league = League, gold = new() { chance = 100, min = 300, max = 500 } }],
        };
        var shown = WindowSystem.Show<OpenChestScreen>(screen
            => screen.OnParametersPass([.. chests.Select(id => ChestsManager.GetItem(id)!)], DropEntry.Of([new() { slots = things }])));
        return shown!.Get<ContentComponent>()!;
    }

    /// <summary>Gives the player these cards and two heroes.</summary>
    private static void Receive(int[] cards)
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
            skills = Array.ConvertAll(cards, card => new ProfileResponseTO.UserSkillTO { id = card, clientId = card, level = 1, cards = 58 }),
            heroes = [new() { clientId = 2, level = 1, souls = 25 }, new() { clientId = 3, level = 1 }],
        });
    }
}
