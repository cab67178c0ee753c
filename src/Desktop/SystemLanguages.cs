using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Desktop;

internal static unsafe class SystemLanguages
{
    /// <summary>Language codes such as "en", in the player's order of preference.</summary>
    public static IReadOnlyList<string> Get()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null) return [];
        var languages = new string[count];
        for (var i = 0; i < count; i++) languages[i] = Marshal.PtrToStringUTF8((nint)locales[i]->language) ?? "";
        SDL_free(locales);
        return languages;
    }
}
