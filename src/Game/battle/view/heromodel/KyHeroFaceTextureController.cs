namespace Vandrix;

/// <summary>Gives a hero its expressions: it blinks, winces, speaks, and shows what its clips ask for.</summary>
/// <remarks>A model may have several faces; an index that names none of them is ignored.</remarks>
public sealed partial class KyHeroFaceTextureController : YbComponent, KvBattleHeroFacialEventReceiver
{
    /// <summary>One for each face of the model.</summary>
    public KyHeroFaceTextureSetting[] m_settingList = [];

    /// <summary>While it is set, nothing from outside changes the face.</summary>
    public bool IsIgnoreFace;
    public Texture? m_highResolutionTexture, m_highResolutionTextureMask;
    public Texture? m_TempFaceTexture;
    public bool m_useHalfSizeFace, m_useCombinationFace;

    private readonly List<KyTargetFaceInfo> m_targetFaceInfoList = [];

    public bool UseHalfSizeFace => m_useHalfSizeFace;
    public bool UseCombinationFace => m_useCombinationFace;

    /// <summary>The face stays until it is reset or the hero is hit.</summary>
    public void SetId(int aId, int aIndex) => Changeable(aIndex)?.Hold(aId);

    public void SendFacial(int aFacialId, int aIndex) => SetId(aFacialId, aIndex);
    public void ResetFacial(int aIndex) => Changeable(aIndex)?.Reset();
    public void SetDefaultId(int aId, int aBattleId, int aIndex) => FaceAt(aIndex)?.SetDefaults(aId, aBattleId);

    /// <summary>For the mode that the face is in.</summary>
    public void SendFacialDefault(int aFacialId, int aIndex) => FaceAt(aIndex)?.SetDefault(aFacialId);

    /// <summary>For the next reset only.</summary>
    public void SendFacialDefaultOnce(int aFacialId, int aIndex) => FaceAt(aIndex)?.SetDefaultOnce(aFacialId);

    public void EmitDamage(int aIndex) => Changeable(aIndex)?.EmitDamage();

    public void PlayLipSync(string? aVoiceName, int aHeroId, float aVoiceLen, int aFaceIndex)
    {
        if (!string.IsNullOrEmpty(aVoiceName)) PlayLipSync(KyMasterDataSoundVoice.GetRecord(aHeroId, aVoiceName), aVoiceLen, aFaceIndex);
    }

    /// <param name="aVoiceLen">in seconds; 0 for as long as the voice's clip</param>
    public void PlayLipSync(KyMasterDataSoundVoiceRecord? aVoiceRecord, float aVoiceLen, int aFaceIndex)
    {
        if (aVoiceRecord is not null) Changeable(aFaceIndex)?.PlayLipSync(aVoiceRecord, aVoiceLen);
    }

    public bool IsPlayingLipSync(int faceIndex) => FaceAt(faceIndex) is { IsLipSync: true };

    /// <summary>The face that shows; 0 for an index without one.</summary>
    public int GetId(int aIndex) => FaceAt(aIndex)?.CurrentFaceId ?? 0;

    public void EnableBattle() => SetBattleMode(true);
    public void EnableNormal() => SetBattleMode(false);

    /// <summary>For a close-up; there is no way back.</summary>
    public void EnableHighResolution()
    {
        if (IsIgnoreFace || m_highResolutionTexture == null) return;
        foreach (KyTargetFaceInfo face in m_targetFaceInfoList)
            face.UseHighResolution(m_highResolutionTexture, m_highResolutionTextureMask);
    }

    public void SendFacialTempOn() => TempFaceTexutreOn();
    public void SendFacialTempOff() => TempFaceTexutreOff();

    public void TempFaceTexutreOn()
    {
        if (IsIgnoreFace || m_TempFaceTexture == null) return;
        foreach (KyTargetFaceInfo face in m_targetFaceInfoList) face.ShowTemporary(m_TempFaceTexture);
    }

    public void TempFaceTexutreOff()
    {
        if (IsIgnoreFace || m_TempFaceTexture == null) return;
        foreach (KyTargetFaceInfo face in m_targetFaceInfoList) face.EndTemporary();
    }

    /// <summary>For after the model has got other materials.</summary>
    public void ReInitialize()
    {
        DisposeFaces(keepMaterialsInUse: true);
        BuildFaces();
    }

    public void CopyParam(KyHeroFaceTextureController dst)
    {
        dst.m_settingList = [.. m_settingList.Select(static _ => new KyHeroFaceTextureSetting())];
        for (int i = 0; i < m_settingList.Length; i++) m_settingList[i].Copy(dst.m_settingList[i]);
    }

    protected override void _onAwake() => BuildFaces();

    protected override void FrameStep()
    {
        foreach (KyTargetFaceInfo face in m_targetFaceInfoList) face.Update(KyGameTimer.Game.deltaTime);
    }

    protected override void _onDestroy() => DisposeFaces(keepMaterialsInUse: false);

    private KyTargetFaceInfo? FaceAt(int index) => index >= 0 && index < m_targetFaceInfoList.Count ? m_targetFaceInfoList[index] : null;
    private KyTargetFaceInfo? Changeable(int index) => IsIgnoreFace ? null : FaceAt(index);

    private void SetBattleMode(bool isBattle)
    {
        foreach (KyTargetFaceInfo face in m_targetFaceInfoList) face.IsBattle = isBattle;
    }

    /// <summary>The one whose name ends as the setting says, else the hero's main one.</summary>
    private static Material? FindFaceMaterial(Material[] materials, KyHeroFaceTextureSetting setting)
    {
        string ending = setting.TargetMaterialSurfix + " (Instance)";
        Material? named = Array.Find(materials, material => material.Name.EndsWith(ending, StringComparison.Ordinal));
        return named != null ? named : YbUtility.GetMainMaterialForHero(materials);
    }

    private Material[] OwnMaterials() =>
        SceneObject.TryGetComponentInChildren(out SkinnedMeshRenderer? renderer) ? [.. renderer.Materials.OfType<Material>()] : [];

    private void BuildFaces()
    {
        Material[] materials = OwnMaterials();
        foreach (KyHeroFaceTextureSetting setting in m_settingList)
        {
            Material? material = FindFaceMaterial(materials, setting);
            if (material != null && setting.BlinkElementList.Length > 0 && setting.BattleBlinkElementList.Length > 0)
                m_targetFaceInfoList.Add(new KyTargetFaceInfo(setting, material, m_useHalfSizeFace, m_useCombinationFace));
        }
    }

    private void DisposeFaces(bool keepMaterialsInUse)
    {
        Material[] inUse = keepMaterialsInUse ? OwnMaterials() : [];
        foreach (KyTargetFaceInfo face in m_targetFaceInfoList)
            if (!inUse.Contains(face.Material)) face.Dispose();
        m_targetFaceInfoList.Clear();
    }
}
