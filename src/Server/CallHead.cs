namespace Server;

/// <summary>What is known of a call before its record is read.</summary>
/// <param name="path">Names the call, such as "v/profile/get".</param>
/// <param name="token">The token of whoever calls, as the sign-in has answered.</param>
public sealed record CallHead(string path, string? token = null)
{
    public Visitor visitor { get; init; } = new();

    /// <summary>
    /// Names the press of a button. A changing call that comes again with the same one happens only once, and gets the same answer.
    /// </summary>
    public string? press { get; init; }

    /// <summary>The version up to which the game knows the person. Answers to changing calls bring what has changed since.</summary>
    public int known { get; init; }

    /// <summary>What the person has read on the button that they have pressed, as JSON. They never pay more.</summary>
    public string? price { get; init; }
}
