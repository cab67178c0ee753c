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

        /// <summary>The menu stays open below them.</summary>
        Settings,

        /// <summary>Shows what the keys do, and stays open below that.</summary>
        Keys,

        /// <summary>Opens the library, and stays open below that.</summary>
        Library,

        /// <summary>Leaves the program.</summary>
        Quit,
    }

    /// <summary>What becomes of a match with others when the player closes the game.</summary>
    public enum Closing : byte
    {
        Defeat,

        /// <summary>Friends wait for them for a while.</summary>
        KeepsPlace,

        /// <summary>It takes place on this machine, and is over for everybody.</summary>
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

        /// <summary>What becomes of the battle, for ways out of it.</summary>
        public LocalizationKey keyCost;
        public Action action;

        /// <summary>Offered only if others fight on when the person has left, or only if nobody does. Not given: in both cases.</summary>
        public bool? othersGoOn;

        /// <summary>Offered only where a defeat counts, or only among friends, where none does. Not given: everywhere.</summary>
        public bool? counts;

        /// <summary>Offered only against a computer player who is a friend, or only against all others. Not given: in both cases.</summary>
        public bool? againstNeighbour;

        /// <summary>Offered only where closing the game has this consequence. Not given: everywhere.</summary>
        public Closing? closing;

        /// <summary>None: it is done without asking.</summary>
        public ConfirmationPopupSourceInfo? confirmationPopup;
        public Style style;
    }
}
