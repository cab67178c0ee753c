using KX.Content;
using VL2.Database;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>The items of the match menu in one of its variants.</summary>
[SameOnAllServers]
public sealed class PopupMenuSourceInfo : DatabaseItem<PopupMenuSourceInfo>
{
    public PopupMenuScreen.Variant variant;
    public Item[] menuItems = [];

    public enum Action : byte
    {
        /// <summary>Starts the match again.</summary>
        Restart,

        /// <summary>Gives up for the player who opened the menu.</summary>
        Defeat,

        /// <summary>Closes the match, even if it isn't over.</summary>
        Menu,

        /// <summary>Opens the settings over the menu.</summary>
        Settings,

        /// <summary>Opens the settings over the menu, on the page with the keys.</summary>
        Keys,

        /// <summary>Opens the library over the menu.</summary>
        Library,

        /// <summary>Closes the game.</summary>
        Quit,

        /// <summary>Starts a new match on another map.</summary>
        OtherMap,
    }

    /// <summary>What happens to a match when the player closes the game.</summary>
    public enum QuitEffect : byte
    {
        Defeat,

        /// <summary>The match continues, and the player can return for a while.</summary>
        KeepsPlace,

        /// <summary>The match runs on this machine, and ends for everybody.</summary>
        EndsMatch,
    }

    public enum Style : byte
    {
        Normal,
        Red,
    }

    public sealed class Item
    {
        public PictureId icon;
        public LocalizationKey keyCaption;

        /// <summary>A text below the caption that says what the action leads to, such as a defeat.</summary>
        public LocalizationKey keyCost;
        public Action action;

        /// <summary>When the item is shown: true if the match continues without the player, false if it ends; null for both cases.</summary>
        public bool? othersGoOn;

        /// <summary>When the item is shown: false in matches among friends, true in all other matches; null in both.</summary>
        public bool? counts;

        /// <summary>
        /// When the item is shown: true in matches against a computer player from the friends list, false in all other matches; null in both.
        /// </summary>
        public bool? againstNeighbour;

        /// <summary>When the item is shown: true if several people play at this machine, false if only one does; null for both cases.</summary>
        public bool? withFriends;

        /// <summary>The item is shown only if closing the game has this consequence; null for any consequence.</summary>
        public QuitEffect? closing;

        /// <summary>The confirmation question; null if there is none.</summary>
        public ConfirmationPopupSourceInfo? confirmationPopup;
        public Style style;
    }
}
