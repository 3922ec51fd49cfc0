namespace Vandrix;

/// <summary>The experience that each level of a card takes.</summary>
public sealed class KyMasterDataCardExp : Singleton<KyMasterDataCardExp>
{
    public LevelData GetLevelInfoByExp(int cardId, int count, int exp, int currentLimitBreak) => throw new NotSupportedException();

    /// <summary>How far a card has grown.</summary>
    public sealed class LevelData
    {
        public int level;
    }
}
