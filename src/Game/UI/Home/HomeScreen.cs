using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.ServerApi;

namespace VL2.UI;

/// <summary>
/// The player's home. It lies below all other windows of the menu, and the game comes back to it. Every subject can lead there, and needn't know
/// what is on it.
/// </summary>
public abstract class HomeScreen : Container
{
    /// <summary>The pages that others lead to.</summary>
    public const int Play = 0, Quests = 1, Lore = 2, Season = 3, Shop = 4;

    /// <summary>The main menu; null before there is one.</summary>
    public static HomeScreen? current => WindowSystem.Find<HomeScreen>();

    public Pictures pictures { get; protected set; } = null!;

    /// <summary>Whether windows may open by themselves when nothing lies over the main menu.</summary>
    public abstract bool letsOthersOpen { get; }

    /// <summary>Whether the page is open to which the player comes home. On all others they are busy with something.</summary>
    public abstract bool isFirstPageOpen { get; }

    /// <summary>The button that leads to the page that is open. Nobody has to be shown the way there.</summary>
    public abstract ButtonComponent? openHandle { get; }

    /// <summary>Leads the player to a page from any window of the menu.</summary>
    public void Open(int page)
    {
        Select(page);
        foreach (var window in WindowSystem.Windows.Where(window => window != this && !window.isOverlay).ToArray()) window.Hide();
    }

    /// <summary>Leads to a place in the shop.</summary>
    public abstract void OpenShop(ShopPlace place = ShopPlace.Today);

    /// <summary>Leads to what the event of this number asks for, among all quests.</summary>
    public abstract void OpenQuests(int number);

    /// <summary>Leads to a part of the game, such as one that has just opened.</summary>
    public abstract void Open(FeatureId feature);

    /// <summary>Shows where a part of the game lies, with all else dark.</summary>
    public abstract void PointOut(FeatureId feature);

    /// <summary>Leads to the page of a hero.</summary>
    public abstract void Visit(int heroId);

    /// <summary>Leads to a card among those of a hero who can take it along.</summary>
    public abstract void ShowCard(int card);

    /// <summary>Leads to all gear that there is, and what the player has had of it.</summary>
    public abstract void ShowGear();

    /// <summary>Leads to the last battles of somebody.</summary>
    public abstract void ShowBattles(long userId, string name);

    /// <summary>Begins something together with a friend: leads to where they wait, or asks them to come.</summary>
    public abstract void PlayWith(long userId);

    /// <summary>Leads to a friend who wants the player in their team.</summary>
    /// <param name="room">The room where they get ready together; null from older games, with which the player looks for a match at once.</param>
    public abstract void FightBeside(long userId, long? room);

    /// <summary>Looks for a battle of the event of this number.</summary>
    public abstract void FightIn(int number);

    /// <summary>Looks for the next battle of a hero in the trials of an event.</summary>
    public abstract void FightTrial(int number, int heroId);

    /// <summary>Leads to an event.</summary>
    public abstract void OpenEvent(int number);

    /// <summary>Shows a match of the server once more.</summary>
    /// <param name="from">The tick at which it begins.</param>
    /// <param name="friend">The number of the person whose side is seen first, where not all can be seen at once.</param>
    public abstract void Watch(long matchId, long from = 0, long friend = 0);

    /// <summary>Leads wherever a link does, also to another server.</summary>
    public abstract void Follow(string link);

    /// <summary>Leads to a map for free play.</summary>
    public abstract void Visit(MapHeader map);

    /// <summary>Leads to what the player and somebody else say to each other.</summary>
    public abstract void Write(long userId);

    /// <summary>Whether the player can write to somebody: a friend, or also others where one of them looks after the server.</summary>
    public abstract bool CanWrite(long userId);

    /// <summary>How much a friend has written that the player hasn't read yet.</summary>
    public abstract int CountUnread(long userId);

    /// <summary>Whether there is anybody to whom the player could say something.</summary>
    public abstract bool hasCompany { get; }

    /// <summary>Asks to whom a line shall be said.</summary>
    public abstract void Share(string line);

    /// <summary>Leads to the league in which a hero meets others this week.</summary>
    public abstract void Compare(int heroId);

    protected abstract void Select(int page);
}
