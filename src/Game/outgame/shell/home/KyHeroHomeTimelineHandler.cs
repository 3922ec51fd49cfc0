/*
 * Receives the events of a hero's clips outside battle and turns them into sounds, voices and
 * effects; attacks and skills are only logged. Init comes first: it indexes the bones by name,
 * stores the effect templates and registers this component with KyBattleHeroAnimation as receiver.
 * After each frame the running clip is compared with the last one to decide on a reserved voice,
 * and effects that are gone leave the list.
 */
namespace Vandrix;

/// <summary>Carries out what happens in a hero's clips where there is no battle: sounds, voices, effects and a few commands.</summary>
public sealed partial class KyHeroHomeTimelineHandler : Component, KvBattleHeroAnimationEventReceiver, KvBattleHeroCustomEventReceiver
{
    private const int FootstepGroup = 10;

    private readonly Dictionary<string, Transform> boneTransformDictionary = [];
    private readonly List<ClipInfo> clipsBuffer = [];
    /// <summary>
    /// Where sounds sent by name alone are heard. It is the hero's own transform until
    /// SetEmitterPos finds a bone, and again when a name is unknown.
    /// </summary>
    private Transform emitterTransform = null!;
    private int heroId;
    private Main.World.Hero? hero;
    private KyHeroFaceTextureController? m_HeroFaceTextureController;
    private Animator? m_Animator;
    private AnimationClip? m_lastClip;
    private (string State, string Name, int Group)? m_reservedVoice;

    public bool IsReady { get; private set; }
    public bool DontClearFaceWhenChangeAnimation { get; set; }

    public void Init(int heroId, Main.World.Hero? owner, List<SceneObject[]> effectsList)
    {
        this.heroId = heroId;
        hero = owner;
        emitterTransform = Transform;
        // Of several bones with one name the first that is found counts.
        foreach (Transform bone in GetComponentsInChildren<Transform>()) boneTransformDictionary.TryAdd(bone.SceneObject.Name, bone);
        CreateEffectTemplateCache([.. effectsList.SelectMany(static templates => templates)]);
        // Set before the animation is looked for, so a model without KyBattleHeroAnimation is
        // ready too, though it registers for no events.
        IsReady = true;
        ResetReserveVoice();

        var animation = GetComponent<KyBattleHeroAnimation>();
        if (animation == null) return;
        animation.SetEventReciver(this);
        animation.SetCustomReceiver(this);
        animation.OnChangeState += (_, _) => ClearFace();
        // Looked up only when there is an animation. Without this controller there is no lip sync,
        // no clearing of the face and no reserved voice, since AfterFrameStep asks for it as well.
        m_HeroFaceTextureController = GetComponent<KyHeroFaceTextureController>();
        if (m_HeroFaceTextureController != null) animation.SetFacialReciver(m_HeroFaceTextureController);
    }

    /// <summary>It is heard if the next clip is that of the state, and forgotten if not.</summary>
    public void SetReserveVoice(string aStateName, string aName, int aGroupId) => m_reservedVoice = (aStateName, aName, aGroupId);
    public void ResetReserveVoice() => m_reservedVoice = null;

    public void SendAttack(float aAtkRate, int aAttr, string? aAnim) => Log.Info("SendAttack is ignored.");
    public void SendSkill(int aIndex, float aAtkRate, int aAttr) => Log.Info("SendSkill is ignored.");
    public void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) => Log.Info("SendSpecialSkill is ignored.");
    public void SendTrg(HeroTrgEvent aTrig) { }
    public void SendEffect(string aName) => Log.Warning("SendEffect(aName) was ignored.");

    public void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId) =>
        Log.Info("SendSkillEffect is ignored.");

    public void SetEmitterPos(string aName) => emitterTransform = boneTransformDictionary.GetValueOrDefault(aName, Transform);
    public void SendSE(string aName) => KyAudioManager.PlaySe3D(aName, emitterTransform.Position);
    public void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) => SendSE(aBase, "", 0, FootstepGroup, ref aOffset, false, 0);

    public void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        // An event may give a group in place of a name. The hero's record then supplies file and
        // pitch, and without a record nothing is heard.
        if (aName.Length == 0 && aGroupId != 0 && heroId != 0)
        {
            if (KyMasterDataSoundSe.GetRecord(heroId, aGroupId, 0) is not { } sound) return;
            (aName, aPitch) = (sound.file, sound.data00);
        }
        Vector3 place = (aBase == null ? Transform : aBase).Position + aOffset;
        // The pitch is a spread to both sides: with 0.2 and a random draw of 0.75 the shift is
        // 0.1.
        KyAudioManager.PlaySe3D(aName, place, 0, float.Lerp(-aPitch, aPitch, Random.Shared.NextSingle()));
    }

    public void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach)
    {
        if (aName.Length == 0 && aGroupId != 0 && heroId != 0)
        {
            if (KyMasterDataSoundVoice.GetRecordRandom(heroId, aGroupId) is not { } line) return;
            aName = line.file;
        }
        KyAudioManager.PlayVoice3D(aName, Transform.Position, 0, 0, aBase, aIsAttach);
        // By now aName is the file chosen for a group, so the lip sync and its length belong to
        // the voice that is played.
        if (m_HeroFaceTextureController != null) m_HeroFaceTextureController.PlayLipSync(aName, heroId, KyAudioManager.GetLength(aName), 0);
    }

    /// <summary>
    /// Gives sounds a place even before Init.
    /// </summary>
    protected override void CreationStep() => (emitterTransform, m_Animator) = (Transform, GetComponentInChildren<Animator>());

    protected override void AfterFrameStep()
    {
        if (m_Animator != null && m_HeroFaceTextureController != null) WatchClip(m_Animator);
        m_createdEffects.RemoveAll(static effect => effect == null);
    }

    protected override void DestructionStep()
    {
        // Effects without a parent would not go with the hero, so they are destroyed by hand.
        DestroyAllEffects();
        Scenes.UnloadUnusedAssets();
    }

    private void WatchClip(Animator animator)
    {
        animator.GetCurrentClips(0, clipsBuffer);
        AnimationClip? clip = KyBattleHeroAnimation.GetMostWeightAnimationClip(clipsBuffer);
        // A reservation is judged only in the frame in which the clip changes; while the same clip
        // runs it keeps waiting.
        if (clip == m_lastClip) return;
        m_lastClip = clip;
        if (m_reservedVoice is var (state, name, group) && animator.GetCurrentState(0).ShortNameHash == Animator.StringToHash(state))
            SendVoice(name, group, 0, null, false);
        ResetReserveVoice();
    }

    private void ClearFace()
    {
        // Without a hero the comparison is null == true, which is false, so the face is still
        // cleared.
        if (DontClearFaceWhenChangeAnimation || m_HeroFaceTextureController == null || hero?.IsBM00SpecialTapAnimation() == true) return;
        m_HeroFaceTextureController.ResetFacial(0);
    }
}
