using System.Collections;
using System.Globalization;
using System.Text.Json;
using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Finds out in which country the device is, and remembers it for a day.</summary>
public sealed class GeoManager(string server, HttpMessageHandler? connection = null)
{
    private const string prefsKeyCountry = "Device.Geo.Country";
    private const string prefsKeyFetchTime = "Device.Geo.TimeFetched";
    private const double secondsToFetchGeoAgain = 86400;

    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(3);

    private record GeoDataSimpleResponseTO(string? CountryCode);

    /// <summary>The code of the country; null while it is unknown.</summary>
    public string? countryCode { get; private set; }

    /// <summary>Ends when the country is known or the request has failed.</summary>
    public IEnumerator FetchGeoData()
    {
        if (HasFreshCountry())
        {
            countryCode = PlayerPrefs.GetString(prefsKeyCountry, null);
            Log.Info($"GeoManager: Have stored countryCode {countryCode}");
            yield break;
        }
        var question = new AsyncRequestOperation<string?>(Task.Run(Ask)); // on another thread, because the first connection is slow
        yield return question.WaitActive();
        if (question.answer is { } country) Keep(country);
        else Log.Info("GeoManager: Cannot fetch geodata");
    }

    private static bool HasFreshCountry()
    {
        var stored = PlayerPrefs.GetString(prefsKeyFetchTime, "");
        return DateTime.TryParse(stored, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time)
            && (WallClock.UtcNow - time).TotalSeconds is >= 0 and <= secondsToFetchGeoAgain; // the clock may have been turned back
    }

    private async Task<string?> Ask()
    {
        using var client = new HttpClient(connection ?? new SocketsHttpHandler()) { Timeout = timeout };
        try
        {
            var answer = await client.GetStringAsync($"{server}/u/countryCode").ConfigureAwait(false);
            return JsonSerializer.Deserialize<GeoDataSimpleResponseTO>(answer)?.CountryCode;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or JsonException)
        {
            return null;
        }
    }

    private void Keep(string country)
    {
        Log.Info($"GeoManager:\nCountry code: {country}");
        countryCode = country;
        PlayerPrefs.SetString(prefsKeyCountry, country);
        PlayerPrefs.SetString(prefsKeyFetchTime, WallClock.UtcNow.ToString("o", CultureInfo.InvariantCulture));
    }
}
