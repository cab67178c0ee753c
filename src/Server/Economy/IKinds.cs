using Server.People;

namespace Server.Economy;

/// <summary>
/// Lines that name kinds of things, such as <c>{ "gold": 50, "souls": 3 }</c>. Each name is a class that derives from <see cref="Belonging"/>.
/// </summary>
internal interface IKinds
{
    /// <summary>The class of all that can be named.</summary>
    Type root { get; }

    /// <summary>What is written behind the name of a kind.</summary>
    Type GetForm(Type kind);

    void Add(Type kind, object value);
}
