namespace Vandrix;

/// <summary>Shows hits and heals as numbers over the heroes, and shakes the picture when the player's own hero is hit.</summary>
public sealed class KyBattleGuiPlayerDamageManager : Singleton<KyBattleGuiPlayerDamageManager>
{
    private const float GlitchOfHit = 0.6f;

    public SceneObject m_pfbDamage = null!;
    public Color m_colHeal = Color.White, m_colDamage = Color.White;

    /// <summary>Replays show the hits within this distance of the camera.</summary>
    public float m_damageViewDistanceReplay = 15;
    public int m_InitCacheObjectNum = 5;

    private readonly List<KyBattleGuiPlayerDamage> m_CachedDamageObjects = [];
    private Camera? m_uiCameraLink;
    private float m_glitchPower;

    /// <summary>A hit whose weight reaches an entry of the first table is shown in the size that the second gives for it.</summary>
    private float[]? m_hitstopRateTable, m_damageGuiScaleTable;

    /// <param name="aIsOwner">the hero that is hit is the local player's</param>
    /// <param name="overrideOffsetPos">from the transform to where the number hangs</param>
    public static bool EmitDamage(Transform? aTf, int aDamage, float aCalcedAttackPower, float aBaseAttackPower, bool aIsWeak,
        bool aIsOwner, bool aIsHero, bool aIsHeal, bool isOverrideOffset = false, Vector3 overrideOffsetPos = default)
    {
        if (!IsValid || !KyBattleUtility.IsBattleRunning() || aTf == null) return false;
        KyBattleGuiPlayerDamageManager self = Instance;
        float scale = self.ScaleOf(KyBattleUtility.CalcDamageRatio(aBaseAttackPower, aCalcedAttackPower));
        self.GetDamageObject().EmitDamage(
            aTf, self.m_uiCameraLink, aDamage, scale, aIsWeak, aIsHeal, self.m_colHeal, self.m_colDamage, isOverrideOffset, overrideOffsetPos);
        if (!aIsHeal && aIsHero && aIsOwner) self.StartGlitch();
        return true;
    }

    public static float GetDamaveViewDistanceReplay() => IsValid ? Instance.m_damageViewDistanceReplay : 0;

    public KyBattleGuiPlayerDamage GetDamageObject()
    {
        KyBattleGuiPlayerDamage? free = FloatingText.Reuse(m_CachedDamageObjects);
        return free != null ? free : CreateDamageObject();
    }

    public KyBattleGuiPlayerDamage CreateDamageObject() => FloatingText.Create(m_pfbDamage, Transform, m_CachedDamageObjects);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        for (int i = 0; i < m_InitCacheObjectNum; i++) CreateDamageObject().Suspend();
    }

    protected override void StartStep() => m_uiCameraLink = FloatingText.CameraAbove(Transform);

    protected override void FrameStep()
    {
        if (m_glitchPower <= 0) return;
        m_glitchPower -= KyGameTimer.System.unscaledDeltaTime;
        Glitch? glitch = KyCameraEffectManager.Glitch;
        if (glitch == null) return;
        glitch.ScanLineJitter = MathF.Max(m_glitchPower, 0);
        if (m_glitchPower <= 0) glitch.Enabled = false;
    }

    private static float[] TableOf(string name)
    {
        KyMasterDataAllRecord row = KyMasterDataAll.GetRequired(name);
        return [row.param1, row.param2, row.param3, row.param4, row.param5, row.param6];
    }

    private float ScaleOf(float ratio)
    {
        m_hitstopRateTable ??= TableOf(vdx_Param_All_ID.HR_HITSTOP_RATIO);
        m_damageGuiScaleTable ??= TableOf(vdx_Param_All_ID.HR_HITUI_SCALE);
        int index = 0;
        while (index + 1 < m_hitstopRateTable.Length && ratio >= m_hitstopRateTable[index + 1]) index++;
        return m_damageGuiScaleTable[index];
    }

    private void StartGlitch()
    {
        if (KyBattleController.IsReplayOrSpectate() || !KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GLITCH))
            return;
        m_glitchPower = GlitchOfHit;
        Glitch? glitch = KyCameraEffectManager.Glitch;
        if (glitch != null) glitch.Enabled = true;
    }
}
