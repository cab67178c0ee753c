namespace VL2.ServerApi;

/// <summary>
/// More specific errors than an <see cref="ErrorCode"/>. The text for <c>NameTaken</c> is "Errors|NameTaken". If the client asks the player a
/// question about the error, the text is one such as "Moved|Text" instead.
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
