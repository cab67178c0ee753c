using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>A few choices that everybody may see. The game writes them as a text, and only what is known in it is passed on.</summary>
public static class SharedDataCalls
{
    public static void Set(Turn turn, ProfileSetSharedDataTO request)
    {
        var choices = JSON.Deserialize<SharedChoices>(request.data)
            ?? throw new Refusal(ErrorCode.VALIDATION, "This isn't readable as JSON");
        // nobody makes themselves an administrator
        choices.a = false;
        turn.person.sharedData = JSON.Serialize(choices);
    }
}
