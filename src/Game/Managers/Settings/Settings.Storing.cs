using System.Text.Json;
using System.Text.Json.Serialization;
using Stage.Texts;

namespace VL2.Managers;

// How the settings are stored.
public sealed partial class Settings
{
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

    /// <summary>The languages in their old order, for settings that contain only the index of the player's language.</summary>
    private static readonly string[] firstLanguages = ["en", "ru"];

    /// <summary>The code of the language as it is stored, such as "en".</summary>
    [JsonInclude, JsonPropertyOrder(1)]
    internal string? language { get; private set; }

    public string ToJson()
    {
        language = Localization.languages.ElementAtOrDefault(languageIndex) ?? language;
        return JsonSerializer.Serialize(this, format);
    }

    /// <summary>Reads stored settings; null if the text is invalid. Missing values keep their defaults.</summary>
    public static Settings? FromJson(string? text)
    {
        try
        {
            if (string.IsNullOrWhiteSpace(text) || JsonSerializer.Deserialize<Settings>(text, format) is not { } settings)
                return null;
            settings.FindLanguage();
            settings.ReadTimes();
            settings.ClampToLimits();
            return settings;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Limits the frame rate and the volumes to the ranges that players can choose. Settings can come from any server that the player visits. With a
    /// limit of one frame per second, for example, the player could hardly change them back.
    /// </summary>
    private void ClampToLimits()
    {
        fpsLimit = int.Clamp(fpsLimit, GetFPSValues()[0], GetFPSValues()[^1]);
        (musicVolume, sfxVolume) = (float.Clamp(musicVolume, 0, 1), float.Clamp(sfxVolume, 0, 1));
        voiceChatVolume = float.Clamp(voiceChatVolume, 0, 1);
    }

    private void FindLanguage()
    {
        language ??= firstLanguages.ElementAtOrDefault(languageIndex);
        var place = Localization.languages.ToList().IndexOf(language!);
        languageIndex = place >= 0 ? place : Localization.languageIndex;
    }
}
