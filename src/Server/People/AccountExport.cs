using System.Text;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Packs the data of a player who moves to the server of another machine. Keys, letters and friends aren't included.</summary>
internal static class AccountExport
{
    public static async Task<AccountExportTO> Pack(PlayerRepository players, Person person) => new()
    {
        document = Encoding.UTF8.GetString(PersonSerializer.Write(Strip(PersonSerializer.Read(PersonSerializer.Write(person))))),
        memory = await players.ReadMemory(person),
    };

    public static Person Unpack(AccountExportTO export)
    {
        var person = Strip(PersonSerializer.Read(Encoding.UTF8.GetBytes(export.document!)));
        person.memory = export.memory ?? "";
        return person;
    }

    private static Person Strip(Person person)
    {
        person.keys = [];
        person.ways = [];
        person.password = null;
        person.answers = new();
        person.letters = new();

        // Friends, muted players and invitations belong to the old server.
        person.friends = [];
        person.muted = [];
        person.brought = [];
        person.linkPlace = null;
        person.guide = null;

        person.movedAt = 0;
        person.hasArrived = false;
        person.restoredFrom = 0;
        return person;
    }
}
