namespace Vandrix;

/// <summary>Writes the table of global parameters into the log, as soon as it is there.</summary>
public sealed class MasterDataTest : Component
{
    protected override void FrameStep()
    {
        if (KyMasterDataAll.Instance is not { } table || !table.IsReady()) return;
        table.Dump();
        Enabled = false;
    }
}
