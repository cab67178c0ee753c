namespace Server.Economy;

/// <summary>What the articles of the library bring to whoever reads them, once each.</summary>
public sealed class Library
{
    public required Article[] articles;

    public sealed class Article
    {
        /// <summary>The number by which texts lead to it.</summary>
        public required int number;
        public required Reward reward;
    }
}
