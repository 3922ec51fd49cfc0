namespace Vandrix;

/// <summary>Gives a hero its expressions.</summary>
public sealed class KyHeroFaceTextureController : Component
{
    public void PlayLipSync(KyMasterDataSoundVoiceRecord aVoiceRecord, float aVoiceLen, int aFaceIndex) => throw new NotSupportedException();
}
