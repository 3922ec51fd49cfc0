namespace Vandrix;

/// <summary>A volume about a glider that tells it of the heroes, and the things of the lobby, that come into it.</summary>
public sealed class Ky3DWireGearHitArea : KyBattleSkillFieldBase<KyBattleObject, int>
{
    private Predicate<KyBattleObject> m_admits = null!;
    private Action<KyBattleObject> m_onEnter = null!;

    public void Initialize(Predicate<KyBattleObject> admits, Action<KyBattleObject> onEnter)
    {
        m_admits = admits;
        m_onEnter = onEnter;
    }

    protected override bool IsValidTarget(KyBattleObject targetObject) => m_admits(targetObject);

    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => m_onEnter(targetObjectWrapper.TargetObject);
}
