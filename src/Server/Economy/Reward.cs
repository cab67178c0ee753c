using System.Text.Json.Serialization;
using Server.People;

namespace Server.Economy;

/// <summary>What somebody gets, all of it together.</summary>
[JsonConverter(typeof(RewardConverter))]
public sealed class Reward : Amounts<Belonging>;
