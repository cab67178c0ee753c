using Server.People;

namespace Server.Endpoints;

/// <summary>Whoever is called so would seem to speak for those who run the server.</summary>
internal static class HouseNames
{
    private static readonly HashSet<string> shapes = [.. new[]
    {
        "Velmora", "Server", "System", "Admin", "Administrator", "Moderator", "Support", "Developer",
        "Велмора", "Сервер", "Система", "Админ", "Администратор", "Модератор", "Поддержка", "Разработчик",
    }.Select(NameShape.Of)];

    /// <summary>Numbers and signs around it make no difference.</summary>
    public static bool Contain(string name) => shapes.Contains(NameShape.Of(KeepLetters(name))) || shapes.Contains(KeepLetters(NameShape.Of(name)));

    private static string KeepLetters(string text) => string.Concat(text.Where(char.IsLetter));
}
