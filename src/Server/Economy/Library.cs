namespace Server.Economy;

/// <summary>Rewards for reading articles of the library. Each article brings its reward once.</summary>
public sealed class Library
{
    public required ArticleReward[] articles;

    public sealed class ArticleReward
    {
        /// <summary>The number by which texts link to the article.</summary>
        public required int number;
        public required Reward reward;
    }
}
