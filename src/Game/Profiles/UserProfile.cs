using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What the game knows of somebody: of the player, a friend, an opponent.</summary>
public class UserProfile
{
    private readonly ProfileEvents events;

    public UserProfile() => events = new(this);

    public long serverUserId { get; set; }
    public string userName { get; set => Set(ref field, value, CallbackEventType.NameChanged); } = "";
    public int avatarIndex { get; set => Set(ref field, value, CallbackEventType.AvatarChanged); }
    public int avatarBorderIndex { get; set => Set(ref field, value, CallbackEventType.AvatarBorderChanged); }

    public int experience { get; set => Set(ref field, value, CallbackEventType.ExperienceChanged); }
    public int leagueIndex { get; set; }
    public int leaguePlace { get; set => Set(ref field, value, CallbackEventType.LeagueChanged); }
    public int leagueRating { get; set => Set(ref field, value, CallbackEventType.LeagueChanged); }
    public int bestLeagueIndex { get; set => Set(ref field, value, CallbackEventType.LeagueChanged); }
    public int bestLeaguePlace { get; set => Set(ref field, value, CallbackEventType.LeagueChanged); }
    public int bestLeagueRating { get; set => Set(ref field, value, CallbackEventType.LeagueChanged); }

    /// <summary>The hero whom they lead into the next match.</summary>
    public int heroClientId { get; set => Set(ref field, value, CallbackEventType.HeroChanged); }

    /// <summary>All heroes of the game, also those whom they don't have yet.</summary>
    public List<ProfileHero> heroes { get; } = [];

    public ProfileStatistic stat { get; } = new();
    public ProfileThings things { get; } = new();
    public ProfileSocials socials { get; } = new();
    public ProfilePremium premium { get; } = new();
    public ProfileSkills skills { get; } = new();
    public ProfilePassiveSkills passiveSkills { get; } = new();
    public ProfileSharedData sharedData { get; set; } = new();

    public void AddCallback(CallbackEventType type, Action<UserProfile> listener) => events.Add(type, listener);

    public void RemoveCallback(CallbackEventType type, Action<UserProfile> listener) => events.Remove(type, listener);

    public void RaiseCallback(CallbackEventType type) => events.Raise(type);

    /// <inheritdoc cref="ProfileEvents.Hold"/>
    public void BeginRaiseCallbacks() => events.Hold();

    public void EndRaiseCallbacks() => events.Release();

    /// <summary>Tells it if the value is another.</summary>
    protected void Set<T>(ref T field, T value, CallbackEventType type)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        RaiseCallback(type);
    }
}
