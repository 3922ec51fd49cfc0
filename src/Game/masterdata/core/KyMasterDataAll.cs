namespace Vandrix;

/// <summary>The game's tuning values and switches.</summary>
public sealed class KyMasterDataAll : Singleton<KyMasterDataAll>
{
    /// <summary>None when there is no such row.</summary>
    public static KyMasterDataAllRecord? GetById(string aId) => IsValid ? throw new NotSupportedException() : null;
}

public sealed class KyMasterDataAllRecord
{
    public string name = "";
    public float param1, param2, param3, param4, param5, param6;
}
