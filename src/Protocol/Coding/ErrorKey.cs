namespace VL2.ServerApi;

/// <summary>
/// What a server can say more exactly than by an <see cref="ErrorCode"/>. <c>NameTaken</c> has its text in "Errors|NameTaken", unless the game
/// asks the player something instead: then that is "Moved|Text".
/// </summary>
public enum ErrorKey
{
    AskedTooOften,
    BadLuggage,
    CantSave,
    CodeEnded,
    CodeOver,
    EnterAsBefore,
    Fetched,
    MapFaulty,
    Moved,
    NameOfHouse,
    NameStrange,
    NameTaken,
    NobodyThere,
    NoPlayer,
    NoRoom,
    NotForSale,
    OtherRules,
    OwnCode,
    PasswordShort,
    PriceChanged,
    RoomElsewhere,
    RoomFull,
    RoomGone,
    RoomServerEnds,
    RoomsFull,
    SocialNameStrange,
    StaysOnServer,
    TooManyCodes,
    TooManyFriends,
    TooManyLetters,
    TooManyMuted,
    TooManySearches,
    TooManyTries,
    UnknownName,
    UsePassword,
    WrongPassword,
    WrongWord,
}
