using KX.Engine;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Returns the player's profile, with the sections that the client asks for.</summary>
public static class ProfileCalls
{
    public static async Task<ProfileResponseTO> Get(Turn turn, ProfileRequestTO request)
    {
        var profile = Show(turn, request);
        if (((ProfileRequestMask)request.updateMask).Has(ProfileRequestMask.BinDataRaw))
            profile.binData = new() { binData = await turn.server.people.ReadMemory(turn.person), savedAt = turn.person.memoryTime };
        return profile;
    }

    private static ProfileResponseTO Show(Turn turn, ProfileRequestTO request)
    {
        var person = turn.person;
        var profile = new ProfileResponseTO
        {
            updateMask = request.updateMask,
            userId = person.id,
            name = person.name ?? "",
            exp = person.experience,
            eloRating = person.GetRating(),
            createTs = Math.Min(person.joined, person.clock.system), // the player may have joined while the clock was ahead
            nowTs = turn.now,
            versionAvailable = $"{ProductInfo.VERSION}", // if several servers run, the one with the newest program answers
            hasNoCodes = turn.economy.codes.codes.Length == 0,
            chatBanned = turn.server.owner.silenced.Has(person.id, turn.server.people),
            heroClientId = person.chosenHero,
            hero90 = HeroEventRecords.Of(turn),
        };
        TellLoss(person, profile);
        FeatureRecords.Fill(turn, profile);
        foreach (var (section, _, fill) in ProfileSections.all)
            if (((ProfileRequestMask)request.updateMask).Has(section)) fill(turn, profile);
        return profile;
    }

    /// <summary>The sections that have changed since this version of the player's document; null if there are none.</summary>
    internal static async Task<ProfileResponseTO?> GetChanged(Turn turn, int since)
    {
        var changed = ProfileSections.all.Where(part => turn.person.parts.HasChanged(part.reads, since)).Select(part => part.section).ToArray();
        if (changed.Length == 0) return null;
        var mask = changed.Aggregate(ProfileRequestMask.None, (all, section) => all | section);
        return await Get(turn, new() { updateMask = (long)mask });
    }

    public static void ConfirmNews(Turn turn, SeenNewsTO request) => turn.person.news.Forget(request.ids ?? []);

    /// <summary>Tells the player once that their account was restored from an older state.</summary>
    private static void TellLoss(Person person, ProfileResponseTO profile)
    {
        if (person.restoredFrom == 0) return;
        profile.restoredFrom = person.restoredFrom;
        person.restoredFrom = 0;
        person.hasChanged = true;
    }
}
