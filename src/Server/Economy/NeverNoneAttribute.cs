namespace Server.Economy;

/// <summary>
/// Rules divide by this number, take what comes next from this list, or show this reward. None at all would stop everybody who comes to it, so the
/// owner of a server hears of it at the start.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class NeverNoneAttribute : Attribute;
