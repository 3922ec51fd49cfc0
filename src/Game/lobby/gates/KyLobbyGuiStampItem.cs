namespace Vandrix;

/// <summary>A stamp that can be sent.</summary>
public sealed class KyLobbyGuiStampItem(KyMasterDataLoungeStampRecord record)
{
    public KyMasterDataLoungeStampRecord Record => record;

    /// <summary>The player has just said something.</summary>
    public bool IsRestrict { get; set; }
}
