namespace Vandrix;

/// <summary>Gives a hero its expressions.</summary>
public sealed class KyHeroFaceTextureController : Component
{
    /// <summary>One for each face of the model.</summary>
    public KyHeroFaceTextureSetting[] m_settingList = [];

    public void PlayLipSync(KyMasterDataSoundVoiceRecord aVoiceRecord, float aVoiceLen, int aFaceIndex) => throw new NotSupportedException();
}
