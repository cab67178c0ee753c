using KX.Engine;
using Stage.Texts;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Accounts;

/// <summary>A friendly name for who hasn't chosen one yet, in their language. Every adjective goes with every noun.</summary>
internal static class FirstName
{
    private const int MostTries = 5;

    /// <summary>Somebody else can have the name already.</summary>
    public static void Give(LocalProfile profile, int tries = MostTries)
    {
        if (profile.serverUserId == 0 || profile.userName != "" || tries == 0) return;
        profile.Change<ProfileNameResponseTO>(answer => NetworkManager.SaveName(Make(), silent: true, answer), ProfileRequestMask.RenamePrice, answer =>
        {
            if (answer.error?.code == ErrorCode.ALREADY_HAVE) Give(profile, tries - 1);
        });
    }

    private static string Make() => $"{Choose("Name|Adjectives")} {Choose("Name|Nouns")}";

    private static string Choose(string key)
    {
        var words = Localization.Get(key).Split(' ');
        return words[GlobalRandom.Range(0, words.Length)];
    }
}
