namespace VL2.ServerApi;

/// <summary>Where people can say that they are found. By these numbers game and server know the networks.</summary>
public enum SocialNetwork
{
    Discord = 1,
    Telegram = 2,
}
