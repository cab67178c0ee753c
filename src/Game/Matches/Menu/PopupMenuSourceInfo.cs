using KX.Content;
using VL2.Database;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>What the menu offers at one of the places where it is opened.</summary>
[SameEverywhere]
public sealed class PopupMenuSourceInfo : DatabaseItem<PopupMenuSourceInfo>
{
    public PopupMenuScreen.Variant variant;
    public Item[] menuItems = [];

    public enum Action : byte
    {
        /// <summary>Begins the match anew.</summary>
        Restart,

        /// <summary>Gives up, and sees how the match ends.</summary>
        Defeat,

        /// <summary>Leaves the match at once.</summary>
        Menu,

        /// <summary>Opens the settings over the menu.</summary>
        Settings,

        /// <summary>Shows over the menu what the keys do.</summary>
        Keys,

        /// <summary>Opens the library over the menu.</summary>
        Library,

        /// <summary>Leaves the program.</summary>
        Quit,

        /// <summary>Leads all who play here to another map.</summary>
        OtherMap,
    }

    /// <summary>What becomes of a match with others when the player closes the game.</summary>
    public enum Closing : byte
    {
        Defeat,

        /// <summary>The friends of the player wait for them for a while.</summary>
        KeepsPlace,

        /// <summary>The match takes place on this machine, and is over for everybody.</summary>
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

        /// <summary>A text for ways out of the battle, which says what becomes of it.</summary>
        public LocalizationKey keyCost;
        public Action action;

        /// <summary>Whether it is offered only if others fight on when the person has left, or only if nobody does; null for both cases.</summary>
        public bool? othersGoOn;

        /// <summary>Whether it is offered only where a defeat counts, or only among friends, where none does; null for everywhere.</summary>
        public bool? counts;

        /// <summary>Whether it is offered only against a computer player who is a friend, or only against all others; null for both cases.</summary>
        public bool? againstNeighbour;

        /// <summary>Whether it is offered only if several people play at this machine, or only to one alone; null for both cases.</summary>
        public bool? withFriends;

        /// <summary>The consequence that closing the game must have for it to be offered; null for any.</summary>
        public Closing? closing;

        /// <summary>The question before it is done; null if it is done without asking.</summary>
        public ConfirmationPopupSourceInfo? confirmationPopup;
        public Style style;
    }
}
