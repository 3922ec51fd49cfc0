namespace Vandrix;

/// <summary>A voice of a hero.</summary>
public sealed class KyMasterDataSoundVoiceRecord : MasterRecord
{
    public string file = "";
}
