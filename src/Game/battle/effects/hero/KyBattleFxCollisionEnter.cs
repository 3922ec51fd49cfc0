/*
 * Creates effects when a hero's collider enters the trigger. IsMeantFor checks each setting
 * against the hero, and Create builds the effect under the parent from ParentFor and notes it in
 * m_EffectWorks with the hero's user id. Leaving finishes the effects of that id whose setting
 * says DestroyEffect; disabling the component finishes everything still noted. Owner must be set
 * before a hero enters if a setting has a filter.
 */
namespace Vandrix;

/// <summary>Shows effects for the heroes who come into its trigger, and ends them when those leave or it is switched off.</summary>
public sealed class KyBattleFxCollisionEnter : Component
{
    private const int LAYER_ID_HERO = LayerId.BattleObj;

    public EffectSetting[] m_EffectSettings = [];

    /// <summary>
    /// The effects still to be ended. One with ExitType.None stays here until the component is
    /// disabled.
    /// </summary>
    private readonly List<EffectWork> m_EffectWorks = [];

    public enum DetectTerget { AllPlayer = 0, ManualPlayer = 1 }

    /// <summary>The last one stands for all but the owner.</summary>
    public enum DetectFilter { None = 0, OwnerTeam = 1, OwnerEnemyTeam = 2, ExtentOwner = 3 }
    public enum EffectParent { Root = 0, EntryPlayer = 1, Camera = 2 }
    public enum ExitType { None = 0, DestroyEffect = 1 }

    /// <summary>Without one, no filter lets anybody pass.</summary>
    public KyBattleHeroControl? Owner { get; set; }

    protected override void TriggerEnterStep(Collider other)
    {
        KyBattleHeroControl? hero = HeroOf(other);
        if (hero == null) return;
        foreach (EffectSetting setting in m_EffectSettings)
            if (IsMeantFor(setting, hero)) Create(setting, hero);
    }

    protected override void TriggerExitStep(Collider other)
    {
        KyBattleHeroControl? hero = HeroOf(other);
        // Runs from the back, so that RemoveAt does not shift entries yet to be visited.
        for (int i = m_EffectWorks.Count - 1; i >= 0 && hero != null; i--)
        {
            EffectWork work = m_EffectWorks[i];
            if (work.m_EffectSetting.m_ExitType != ExitType.DestroyEffect || work.m_UserId != hero.UserId) continue;
            work.Finish();
            m_EffectWorks.RemoveAt(i);
        }
    }

    protected override void DisablingStep()
    {
        for (int i = m_EffectWorks.Count - 1; i >= 0; i--) m_EffectWorks[i].Finish();
        m_EffectWorks.Clear();
    }

    private static KyBattleHeroControl? HeroOf(Collider other) =>
        other.SceneObject.Layer == LAYER_ID_HERO ? other.GetComponent<KyBattleHeroControl>() : null;

    private bool IsMeantFor(EffectSetting setting, KyBattleHeroControl hero)
    {
        if (setting.m_DetectTerget == DetectTerget.ManualPlayer && !KyBattleController.IsManualPlayer(hero)) return false;
        if (setting.m_DetectFilter == DetectFilter.None) return true;
        // With the owner in group 1 and a hero in group 2, OwnerTeam refuses while OwnerEnemyTeam
        // and ExtentOwner let the hero pass. Of these three, the owner itself passes only
        // OwnerTeam.
        return Owner != null && setting.m_DetectFilter switch
        {
            DetectFilter.OwnerTeam => Owner.Hero.GroupId == hero.Hero.GroupId,
            DetectFilter.OwnerEnemyTeam => Owner.Hero.GroupId != hero.Hero.GroupId,
            _ => Owner != hero,
        };
    }

    private static Transform? ParentFor(EffectSetting setting, KyBattleHeroControl hero)
    {
        if (setting.m_EffectParent == EffectParent.Camera) return KyBattleController.GetBattleCameraBaseTransform();
        if (setting.m_EffectParent != EffectParent.EntryPlayer) return KyBattle3dRoot.TransformLink;
        // An empty bone name, or a bone that is not found, falls back to the hero's own transform.
        Transform? bone = setting.m_EffectBone.Length > 0 ? hero.Transform.FindDeepChild(setting.m_EffectBone) : null;
        return bone != null ? bone : hero.Transform;
    }

    private void Create(EffectSetting setting, KyBattleHeroControl hero)
    {
        SceneObject? effect = KyBattleFactory.CreateEffect(setting.m_EffectName, setting.m_Position, Maths.Euler(setting.m_Rotation),
            setting.m_Scale, 1, ParentFor(setting, hero), aIsLocal: true);
        // A failed creation is not noted, so there is nothing to end later.
        if (effect == null) return;
        effect.SetActive(true);
        KyBattleUtility.AdaptTeamColor(effect, hero.Hero.GroupColorId);
        KyBattleUtility.AdaptColorFilterOwner(effect, hero.UserId, hero.Hero.GroupId, aDisableInReplay: false);
        // Inactive children are included, so a filter that wakes later has the flag as well.
        foreach (KyBattleColorFilter filter in effect.GetComponentsInChildren<KyBattleColorFilter>(includeInactive: true))
            filter.m_CancelOnDisable = true;
        m_EffectWorks.Add(new EffectWork(setting, effect, hero.UserId));
    }

    /// <summary>An effect, for whom it is and where it hangs.</summary>
    [TemplateRecord]
    public sealed class EffectSetting
    {
        public DetectTerget m_DetectTerget;
        public DetectFilter m_DetectFilter;
        public EffectParent m_EffectParent;
        public ExitType m_ExitType;
        public string m_EffectName = "", m_EffectBone = "";
        public Vector3 m_Position, m_Rotation, m_Scale = Vector3.One;
    }

    private readonly record struct EffectWork(EffectSetting m_EffectSetting, SceneObject m_EffectObject, int m_UserId)
    {
        public void Finish()
        {
            // An effect destroyed in the meantime is passed over. Otherwise its handlers are told
            // to play out, and only when none hears it is the object switched off outright.
            if (m_EffectObject != null && !m_EffectObject.SendPlayOut(reset: true)) m_EffectObject.SetActive(false);
        }
    }
}
