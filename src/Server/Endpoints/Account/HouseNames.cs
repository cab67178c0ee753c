using Server.People;

namespace Server.Endpoints;

/// <summary>Whoever is called so would seem to speak for those who run the server.</summary>
internal static class HouseNames
{
    private static readonly HashSet<string> shapes = [.. new[]
    {
        "Velmora", "Server", "System", "Admin", "Administrator", "Moderator", "Support", "Developer",
        "Велмора", "Сервер", "Система", "Админ", "Администратор", "Модератор", "Поддержка", "Разработчик",
    }.Select(GetShape)];

    /// <summary>Numbers and signs around it make no difference.</summary>
    public static bool Contain(string name) => shapes.Contains(GetShape(KeepLetters(name))) || shapes.Contains(KeepLetters(GetShape(name)));

    /// <summary>A large i has the shape of an l, and here it has to be the small one as well.</summary>
    private static string GetShape(string text) => NameShape.Of(text).Replace('i', 'l');

    private static string KeepLetters(string text) => string.Concat(text.Where(char.IsLetter));
}
