using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.ServerApi;

namespace VL2.UI;

/// <summary>
/// The main menu. Other parts of the game open screens through this class, so that they don't depend on the classes of these screens.
/// </summary>
public abstract class HomeScreen : Container
{
    /// <summary>The indices of the pages.</summary>
    public const int Play = 0, Quests = 1, Lore = 2, Season = 3, Shop = 4;

    /// <summary>The main menu; null if it isn't open.</summary>
    public static HomeScreen? current => WindowSystem.Find<HomeScreen>();

    public Pictures pictures { get; protected set; } = null!;

    /// <summary>Whether windows may open by themselves over the main menu.</summary>
    public abstract bool allowsPopups { get; }

    public abstract bool isFirstPageOpen { get; }

    /// <summary>The button of the open page.</summary>
    public abstract ButtonComponent? openTab { get; }

    /// <summary>Opens a page and closes all other windows except overlays.</summary>
    public void Open(int page)
    {
        Select(page);
        foreach (var window in WindowSystem.Windows.Where(window => window != this && !window.isOverlay).ToArray()) window.Hide();
    }

    /// <summary>Opens a section of the shop.</summary>
    public abstract void OpenShop(MarketSection section = MarketSection.Today);

    /// <summary>Opens the quests of an event.</summary>
    public abstract void OpenQuests(int number);

    /// <summary>Opens the page of a feature, for example after it was unlocked.</summary>
    public abstract void Open(FeatureId feature);

    /// <summary>Highlights the button that leads to a feature.</summary>
    public abstract void PointOut(FeatureId feature);

    /// <summary>Opens the page of a hero.</summary>
    public abstract void Visit(int heroId);

    /// <summary>Opens a card in the deck of a hero who can use it.</summary>
    public abstract void ShowCard(int card);

    /// <summary>Opens the catalogue of all gear.</summary>
    public abstract void ShowGear();

    /// <summary>Opens the list of a player's last battles.</summary>
    public abstract void ShowBattles(long userId, string name);

    /// <summary>Joins the room of a friend, or invites them. If the friend is a computer player, starts a match.</summary>
    public abstract void PlayWith(long userId);

    /// <summary>Joins a friend who has invited the player to their team.</summary>
    /// <param name="room">The id of the friend's room; null to search for opponents together with the friend immediately.</param>
    public abstract void FightBeside(long userId, long? room);

    /// <summary>Opens the first page and presses its battle button.</summary>
    public abstract void Fight();

    /// <summary>Starts matchmaking for the battle of an event.</summary>
    public abstract void FightIn(int number);

    /// <summary>Starts matchmaking for a hero's next trial in an event.</summary>
    public abstract void FightTrial(int number, int heroId);

    /// <summary>Shows the window of an event.</summary>
    public abstract void OpenEvent(int number);

    /// <summary>Opens the replay of a match from the server.</summary>
    /// <param name="from">The tick at which the replay starts.</param>
    /// <param name="friend">The id of the player to watch; 0 for none.</param>
    public abstract void Watch(long matchId, long from = 0, long friend = 0);

    /// <summary>Opens a link, even to another server.</summary>
    public abstract void Follow(string link);

    /// <summary>Opens a map for an offline match.</summary>
    public abstract void Visit(MapHeader map);

    /// <summary>Opens the chat with another player.</summary>
    public abstract void Write(long userId);

    /// <summary>Whether the player can write to another player. They must be friends, or one of them must be an administrator.</summary>
    public abstract bool CanWrite(long userId);

    /// <summary>The number of unread messages from a friend.</summary>
    public abstract int CountUnread(long userId);

    /// <summary>Whether there is anyone to whom the player could write.</summary>
    public abstract bool hasContacts { get; }

    /// <summary>Lets the player choose a chat, and sends the message to it.</summary>
    public abstract void Share(string line);

    /// <summary>Opens the current league of a hero.</summary>
    public abstract void Compare(int heroId);

    protected abstract void Select(int page);
}
