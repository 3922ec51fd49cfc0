/*
 * Makes an idle figure, a hurt figure and a flag from templates, and swaps the two figures when
 * something happens to the soldier. Touching its trigger pushes a hero or the football away and
 * then calls React; attacks come to React through playReaction of the base class. React shows the
 * hurt figure for damageTime, and isInDamageProcess holds off further reactions meanwhile, though
 * not the pushes.
 */
namespace Vandrix;

/// <summary>A soldier cut out of a playing card: it shoves whoever comes too near, and topples over when it is hit.</summary>
public sealed class KyLobbyTrumpSoldier : KyLobbyReactObject
{
    public SceneObject? idleTemplate, damageTemplate, flagTemplate;
    public Transform? flagRoot;
    public AudioClip? trumpDamageSe;
    public EGroupId groupId = EGroupId.Blue;
    public float damageTime = 0.5f, pushForce = 40;

    private SceneObject? idleObj, damageObj;
    private bool isInDamageProcess;

    protected override void onStart()
    {
        base.onStart();
        idleObj = Make(idleTemplate, Transform);
        damageObj = Make(damageTemplate, Transform);
        Make(flagTemplate, flagRoot);
        if (damageObj != null) damageObj.SetActive(false);
    }

    protected override void TriggerEnterStep(Collider other)
    {
        // Points from the soldier to the nearest point of the other, without height: an offset of
        // (3, 2, 4) becomes (0.6, 0, 0.8), and with a force of 40 the push is (24, 0, 32).
        Vector3 push = (other.ClosestPoint(Transform.Position) - Transform.Position) with { Y = 0 };
        push = push.Normalized() * pushForce;
        // A collider may sit on a child of its body, so layer and components are read from the
        // body where there is one.
        SceneObject touched = other.AttachedBody != null ? other.AttachedBody.SceneObject : other.SceneObject;
        if (touched.Layer == LayerId.BattleObj && touched.TryGetComponent(out KyBattleHeroControl? hero))
        {
            hero.PushFromDamage(push * hero.BattlePlayer.m_battleHeroReal.HeroRecordLink.at_push_ratio, 0, false, false);
            React();
        }
        else if (touched.Layer == LayerId.MovableObj && touched.TryGetComponent(out KyLobbyMovableObjectSoccerBall? ball))
        {
            // GetInfo would clear the goal that the next sync has to tell of.
            common.MovableObjectInfo info = ball.GetInfoDontClearGoalGroupId();
            info.velocity = KyLobbyNetworkUtility.ConvertVectorToPosition(push);
            ball.SetMotion(info);
            React();
        }
    }

    protected override void playReaction(ref AttackParam attack, ref KySkillParamGrowth.Parameter parameter) => React();

    private void React()
    {
        // A hit during the hurt time neither prolongs it nor repeats the sound.
        if (isInDamageProcess) return;
        Show(isHurt: true);
        if (trumpDamageSe != null) KyAudioManager.PlaySe3D(trumpDamageSe, Transform.Position);
        this.CallAfterTime(damageTime, () => Show(isHurt: false));
    }

    private void Show(bool isHurt)
    {
        isInDamageProcess = isHurt;
        if (idleObj != null) idleObj.SetActive(!isHurt);
        if (damageObj != null) damageObj.SetActive(isHurt);
    }

    private SceneObject? Make(SceneObject? template, Transform? parent)
    {
        if (template == null || parent == null) return null;
        SceneObject made = Copy(template, parent);
        // Inactive children count too; a copy without a handler stays as it is.
        if (made.GetComponentInChildren<ITeamColorEffectHandler>(includeInactive: true) is not { } handler) return made;

        handler.SetTeamColor(groupId);
        if (handler is KyBattleFxTeamColorSetting setting) KyLobbyUtility.SetMaterialOutlineParam(setting.GetMaterials());
        return made;
    }
}
