using KX;
using Stage.Input;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// How often somebody has sent soldiers and cast cards with a gamepad, until that is often enough to know the buttons. Guests begin anew in each
/// match: next time somebody else may sit there.
/// </summary>
public sealed class PadPractice(PlayerInput person)
{
    private const int Enough = 3;
    private const string SendsKey = "Battle.PadSends", CastsKey = "Battle.PadCasts";

    private int sends = person.isGuest ? 0 : PlayerPrefs.GetInt(SendsKey, 0);
    private int casts = person.isGuest ? 0 : PlayerPrefs.GetInt(CastsKey, 0);

    public bool isEnough => sends >= Enough && casts >= Enough;

    internal void NoteSent() => Note(ref sends, SendsKey);

    internal void NoteCast() => Note(ref casts, CastsKey);

    private void Note(ref int count, string key)
    {
        if (person.device != InputDevice.Gamepad || count >= Enough) return;
        count++;
        if (!person.isGuest) PlayerPrefs.SetInt(key, count);
    }
}
