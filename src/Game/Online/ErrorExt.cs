using KX.Content;
using Stage.Texts;
using VL2.ServerApi;

namespace VL2.Online;

public static class ErrorExt
{
    /// <summary>
    /// Tells a player what the server has refused. It can name a text of its own, by an <see cref="ErrorKey"/>; a game that doesn't know it says
    /// what errors of that kind have in common.
    /// </summary>
    public static LocalizationKey GetLocalizationKey(this Error error)
    {
        LocalizationKey own = $"Errors|{error.key?.Replace('.', '|')}";
        return Localization.Has(own) ? own : $"Errors|{(Enum.IsDefined(error.code) ? error.code : ErrorCode.UNKNOWN)}";
    }
}
