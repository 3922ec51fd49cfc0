namespace Vandrix;

/// <summary>Writes the table of global parameters into the log, as soon as it is there.</summary>
public sealed class MasterDataTest : Component
{
    protected override void FrameStep()
    {
        if (!KyMasterDataAll.IsValid || !KyMasterDataAll.Instance.IsReady()) return;
        KyMasterDataAll.Instance.Dump();
        Enabled = false;
    }
}
