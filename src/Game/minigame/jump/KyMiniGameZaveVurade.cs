namespace Vandrix;

/// <summary>The jump game. So far only what it saves.</summary>
public sealed class KyMiniGameZaveVurade
{
    /// <summary>One place of the ranking.</summary>
    public sealed class ScoreWork
    {
        public int score;
    }
}
