using Server.People;

namespace Server.Economy;

/// <summary>What something costs, all of it together.</summary>
public sealed class Price : Amounts<Money>;
