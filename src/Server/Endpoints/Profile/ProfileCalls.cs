using KX.Engine;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Returns the player's profile, with the sections that the client asks for.</summary>
public static class ProfileCalls
{
    public static async Task<ProfileResponseTO> Get(CallContext context, ProfileRequestTO request)
    {
        var profile = Show(context, request);
        if (((ProfileRequestMask)request.updateMask).Has(ProfileRequestMask.BinDataRaw))
            profile.binData = new() { binData = await context.server.players.ReadMemory(context.person), savedAt = context.person.memoryTime };
        return profile;
    }

    private static ProfileResponseTO Show(CallContext context, ProfileRequestTO request)
    {
        var person = context.person;
        var profile = new ProfileResponseTO
        {
            updateMask = request.updateMask,
            userId = person.id,
            name = person.name ?? "",
            exp = person.experience,
            eloRating = person.GetRating(),
            createTs = Math.Min(person.joined, person.clock.system), // the player may have joined while the clock was ahead
            nowTs = context.now,
            versionAvailable = $"{ProductInfo.Release}", // if several servers run, the one with the newest program answers
            hasNoCodes = context.economy.codes.codes.Length == 0,
            chatBanned = context.server.owner.silenced.Has(person.id, context.server.players),
            heroClientId = person.chosenHero,
            hero90 = HeroEventMapper.Of(context),
        };
        ReportRestoration(person, profile);
        FeatureMapper.Fill(context, profile);
        foreach (var (section, _, fill) in ProfileSections.all)
            if (((ProfileRequestMask)request.updateMask).Has(section)) fill(context, profile);
        return profile;
    }

    /// <summary>The sections that have changed since this version of the player's document; null if there are none.</summary>
    internal static async Task<ProfileResponseTO?> GetChanged(CallContext context, int since)
    {
        var changed = ProfileSections.all.Where(part => context.person.parts.HasChanged(part.reads, since)).Select(part => part.section).ToArray();
        if (changed.Length == 0) return null;
        var mask = changed.Aggregate(ProfileRequestMask.None, (all, section) => all | section);
        return await Get(context, new() { updateMask = (long)mask });
    }

    public static void ConfirmNews(CallContext context, SeenNewsTO request) => context.person.news.RemoveSeen(request.ids ?? []);

    /// <summary>Tells the player once that their account was restored from an older state.</summary>
    private static void ReportRestoration(Person person, ProfileResponseTO profile)
    {
        if (person.restoredFrom == 0) return;
        profile.restoredFrom = person.restoredFrom;
        person.restoredFrom = 0;
        person.hasChanged = true;
    }
}
