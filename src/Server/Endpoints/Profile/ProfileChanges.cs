using VL2.ServerApi;
using Cargoes = Server.People.Cargoes;
using Person = Server.People.Person;

namespace Server.Endpoints;

/// <summary>Adds to an answer what has changed for the player since the version that the client knows.</summary>
internal static class ProfileChanges
{
    /// <summary>The records that are sent beside the profile, each with the fields of a person that it depends on.</summary>
    private static readonly (string[] reads, Action<CallContext, ChangesTO> tell)[] records =
    [
        ([nameof(Person.today), nameof(Person.premium), nameof(Person.mine), nameof(Person.offers), nameof(Person.merchant),
                nameof(Person.returningTaken), nameof(Person.events), nameof(Person.statistic), nameof(Person.firstMatch),
                nameof(Person.newcomerEvents), .. Cargoes.reads],
            (context, changes) => changes.fair = ShopCalls.Get(context)),
        ([nameof(Person.today), .. Cargoes.reads], (context, changes) => changes.roulette = RouletteCalls.Begin(context)),
        ([nameof(Person.mine), nameof(Person.activeDays), .. Cargoes.reads], (context, changes) => changes.mines = BoonCalls.GetMines(context)),
        ([nameof(Person.quests), nameof(Person.today), nameof(Person.dailyChests), nameof(Person.counts), nameof(Person.statistic),
                .. Cargoes.reads],
            (context, changes) => changes.quests = QuestCalls.Get(context)),
        ([nameof(Person.quests), nameof(Person.today), nameof(Person.counts), nameof(Person.statistic), .. Cargoes.reads],
            (context, changes) => changes.tasks = TaskCalls.Get(context, new() { requestMask = (long)MetaQuestsRequestMask.Full })),
        ([nameof(Person.events), nameof(Person.today), nameof(Person.counts), nameof(Person.statistic), nameof(Person.prizePieces),
                nameof(Person.name), nameof(Person.avatar), nameof(Person.border), .. Cargoes.reads],
            (context, changes) => changes.events = EventCalls.GetEvents(context)),
    ];

    /// <param name="known">The version that the client knows.</param>
    public static async Task AddTo<T>(ResponseData<T> answer, GameServer server, Person person, int known)
    {
        answer.i = person.version; // if Begin starts a new day, the next answer contains its changes
        if (person.version == known || person.keys.Count == 0) return;
        var context = server.Begin(person);
        answer.changes = new() { profile = await ProfileCalls.GetChanged(context, known) };
        foreach (var (reads, tell) in records)
            if (person.parts.HasChanged(reads, known)) tell(context, answer.changes);
    }
}
