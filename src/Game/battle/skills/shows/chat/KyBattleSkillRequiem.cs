namespace Vandrix;

/// <summary>
/// The cot into which the lullaby's loser is tucked, to the winner's own tune. One hero sings the words too, one song at a time.
/// </summary>
public sealed class KyBattleSkillRequiem : ScriptedChat
{
    private const float SecondsOfEnding = 3;

    private static bool g_isShowingReqiem;

    public SceneObject? effectRoot;

    private int m_groundCheckFrameCounter;
    private float effectTimer, effectEndingTime = 16;
    private bool m_isSinging;

    static KyBattleSkillRequiem() => Loop.WasReset += ResetSequence;

    public static void ResetSequence() => g_isShowingReqiem = false;

    /// <param name="var">which song</param>
    public void PlayRequiem(KyBattleHeroControl? owner, int var)
    {
        if (!KyBattleController.IsValid) return;
        effectTimer = 0;
        if (effectRoot != null) effectRoot.SetActive(true);
        if (DestroyTimer != null) DestroyTimer.IsTimerDisable = false;
        if (owner == null) return;
        PlayTuneOf(owner);
        if (!owner.Is(MASTER_HERO_ID.HM00) || m_blockList.Count == 0) return;
        if (g_isShowingReqiem)
        {
            Log.Info("他の鎮魂歌再生中");
            return;
        }
        g_isShowingReqiem = m_isSinging = true;
        TellAndEnd(() => m_blockList[Math.Abs(var % m_blockList.Count)].textList, StopSinging);
    }

    protected override void StartStep()
    {
        if (DestroyTimer != null) effectEndingTime = DestroyTimer.DestroyTime - SecondsOfEnding;
    }

    protected override void DisablingStep() => StopSinging();

    protected override void FrameStep()
    {
        effectTimer += KyGameTimer.Game.deltaTime;
        if (effectRoot == null || !effectRoot.ActiveSelf || effectTimer >= effectEndingTime) return;
        if (!ShowFx.IsGroundCheckDue(ref m_groundCheckFrameCounter) || ShowFx.HasGround(Transform.Position)) return;
        effectRoot.SetActive(false);
        SkillFx.At(Transform.Position, Transform.Rotation, "fx_death_coffin_fall");
    }

    private static void PlayTuneOf(KyBattleHeroControl hero)
    {
        int costume = hero.Hero.m_heroAnim.HeroVariation;
        int id = KyMasterDataHeroVariation.Instance.GetByHeroIdAndVariationId(hero.HeroId, costume)?.bgm_id ?? 0;
        if (KyMasterDataSoundBgm.GetById(id != 0 ? id : hero.HeroReal.HeroRecordLink.bgm_id) is { } tune) KyAudioManager.PlayBgm(tune);
    }

    private void StopSinging()
    {
        if (m_isSinging) ResetSequence();
        m_isSinging = false;
    }
}
