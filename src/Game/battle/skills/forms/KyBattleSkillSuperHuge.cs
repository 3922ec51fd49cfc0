namespace Vandrix;

/// <summary>A card swells one hero until she towers over the stage. Helpless, she says a line and shrinks again.</summary>
public sealed class KyBattleSkillSuperHuge : Component
{
    public enum State { READY, EXPANDING, SPEAKING, SHRINKING, FINISHED }

    public const string VOICE_FILE = "vo_db00_game_win01", SILENT_ICON_PARTICLE_NAME = "pt_silent_icon";
    public const float SHRINK_DISCHARGE_AREA_RADIUS = 1, RESUME_LIP_SYNC_INTERVAL = 1;
    private static readonly Vector3 MODIFIED_SILENT_ICON_POSITION = new(-0.2f, 0.5f, 0);

    private readonly List<KyAttachPosition> modifyingAttachPositions = [];
    private State state = State.FINISHED;

    /// <summary>In seconds since the start.</summary>
    private float stopExpandTime, startShrinkTime, stopShrinkTime, elapsedGameTime;
    private float scaleMax = 10, resumeLipSyncTimer;
    private KyBattleHeroControl heroControl = null!;
    private KyBattleSkillHeroScaleing heroScaleing = null!;
    private CapsuleCollider? heroDischargeAreaCollider;
    private float dischargeAreaRadius;
    private KyHeroFaceTextureController? faceTextureController;
    private bool isPlayingVoice;
    private Transform? silentIconTransform;
    private Vector3 silentIconPosition;

    public AudioClip? ScaleUpSE { get; set; }
    public AudioClip? ScaleDownSE { get; set; }
    public float ScaleUpSEDelayTime { get; set; }
    public float ScaleDownSEDelayTime { get; set; }

    public bool IsRunning => state != State.FINISHED;

    /// <param name="skillParam">its second value is the size, its third the camera</param>
    public void Init(KyBattleHeroControl heroControl, KySkillParamGrowth skillGrowth, KySkillParamGrowth.Parameter skillParam)
    {
        if (!heroControl.SceneObject.TryGetComponentInChildren(out KyBattleSkillHeroScaleing? scaling)) return;
        if (state != State.FINISHED) Finish();
        this.heroControl = heroControl;
        heroScaleing = scaling;
        scaling.IsSuperHugeMode = true;
        scaleMax = skillParam.param2;
        stopExpandTime = scaling.ScaleUpTime;
        startShrinkTime = stopExpandTime + KyAudioManager.GetLength(VOICE_FILE);
        stopShrinkTime = startShrinkTime + scaling.ScaleDownTime;

        Give(MASTER_CARD_ID.SKILL_CAMERA_OVERRIDE, skillParam.param3);
        Give(MASTER_CARD_ID.SKILL_INCAPACITATED_DEBUF, 0);
        Give(MASTER_CARD_ID.SKILL_SILENT_SUICIDE, 0);
        state = State.READY;
        elapsedGameTime = resumeLipSyncTimer = 0;

        void Give(MASTER_CARD_ID effect, float value) => KyBattleUtility.GiveBuffDebuff(heroControl, skillGrowth,
            new KySkillParamGrowth.Parameter { skillType = (int)effect, param1 = stopShrinkTime, param2 = value },
            heroControl.UserId, ESkillSourceType.Card);
    }

    protected override void FrameStep()
    {
        if (state == State.FINISHED) return;
        if (!KyBattleController.IsGameRunning || heroControl.IsDead || heroControl.IsVuvudiruStun())
        {
            Finish();
            return;
        }
        elapsedGameTime += KyGameTimer.Game.deltaTime;
        switch (state)
        {
            case State.READY: BeginExpand(); break;
            case State.EXPANDING when elapsedGameTime >= stopExpandTime: StartVoice(); break;
            case State.SPEAKING when elapsedGameTime >= startShrinkTime: BeginShrink(); break;
            case State.SPEAKING: ResumeLipSync(); break;
            case State.SHRINKING when elapsedGameTime >= stopShrinkTime: Finish(); break;
        }
    }

    private void BeginExpand()
    {
        state = State.EXPANDING;
        if (ScaleUpSE != null) KyAudioManager.PlaySe3D(ScaleUpSE, Transform.Position, ScaleUpSEDelayTime);
        heroScaleing.StartUpScale(scaleMax, 0, 0);

        // Effects stay at her feet, heroes are not shoved from afar, and the sign of her silence stays in the picture.
        modifyingAttachPositions.AddRange(
            GetComponentsInChildren<KyAttachPosition>().Where(static attach => attach.FollowParam.flag == FollowFlag.All));
        foreach (KyAttachPosition attach in modifyingAttachPositions) attach.FollowParam.flag = FollowFlag.XZ;

        Transform? dischargeArea = Transform.Find("DischageArea");
        heroDischargeAreaCollider = dischargeArea != null ? dischargeArea.GetComponent<CapsuleCollider>() : null;
        if (heroDischargeAreaCollider != null)
        {
            dischargeAreaRadius = heroDischargeAreaCollider.Radius;
            heroDischargeAreaCollider.Radius = MathF.Min(dischargeAreaRadius, SHRINK_DISCHARGE_AREA_RADIUS);
        }

        silentIconTransform = Transform.FindDeepChild(SILENT_ICON_PARTICLE_NAME);
        if (silentIconTransform == null) return;
        silentIconPosition = silentIconTransform.LocalPosition;
        silentIconTransform.LocalPosition = MODIFIED_SILENT_ICON_POSITION;
    }

    private void StartVoice()
    {
        state = State.SPEAKING;
        faceTextureController = GetComponentInChildren<KyHeroFaceTextureController>();
        if (faceTextureController != null) faceTextureController.PlayLipSync(VOICE_FILE, heroControl.HeroId, 0, 0);
        KyAudioManager.PlayVoice3D(VOICE_FILE, Transform.Position, aBase: Transform, isAttach: true);
        isPlayingVoice = true;
    }

    private void ResumeLipSync()
    {
        resumeLipSyncTimer += KyGameTimer.Game.deltaTime;
        if (faceTextureController == null || resumeLipSyncTimer < RESUME_LIP_SYNC_INTERVAL) return;
        if (!faceTextureController.IsPlayingLipSync(0)) faceTextureController.PlayLipSync(VOICE_FILE, heroControl.HeroId, 0, 0);
        resumeLipSyncTimer = 0;
    }

    private void BeginShrink()
    {
        state = State.SHRINKING;
        StopVoice();
        if (ScaleDownSE != null) KyAudioManager.PlaySe3D(ScaleDownSE, Transform.Position, ScaleDownSEDelayTime);
        heroScaleing.StartDownScale();
    }

    private void StopVoice()
    {
        if (!isPlayingVoice) return;
        if (faceTextureController != null) faceTextureController.ResetFacial(0);
        faceTextureController = null;
        KyAudioManager.StopVoice(0, 0);
        isPlayingVoice = false;
    }

    /// <summary>Gives back all that the run has changed, at its end or in the middle.</summary>
    private void Finish()
    {
        state = State.FINISHED;
        StopVoice();
        foreach (KyAttachPosition attach in modifyingAttachPositions) attach.FollowParam.flag = FollowFlag.All;
        modifyingAttachPositions.Clear();
        if (heroDischargeAreaCollider != null) heroDischargeAreaCollider.Radius = dischargeAreaRadius;
        if (silentIconTransform != null) silentIconTransform.LocalPosition = silentIconPosition;
        heroScaleing.ResetScale();
        heroScaleing.IsSuperHugeMode = false;

        // Her own special makes her a giant too, and may last longer.
        if (heroControl.Hero.GetEnabledBuffDebuff(MASTER_CARD_ID.SKILL_HERO_SCALE_UP) is { } special
            && special.Duration - special.LastTime > heroScaleing.ScaleUpTime)
            heroScaleing.StartUpScale(special.Param2, special.Param3, special.Param4);
    }
}
