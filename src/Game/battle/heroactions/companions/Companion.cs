namespace Vandrix;

/// <summary>A body that a hero's action keeps beside the hero for the whole battle. Its state travels in the hero's sync record.</summary>
public abstract class Companion : Component, ISynchronizableHeroComponent
{
    protected KyBattleFxHeroExecSkillAura m_BattleFxHeroExecSkillAura = null!;

    public KyBattleHeroControl Owner { get; private set; } = null!;
    public int GroupId => Owner.Hero.GroupId;
    public int GroupColorId => Owner.Hero.GroupColorId;
    public bool IsLocal => Owner.IsLocalPlayer;

    public abstract void PrepareSync(structure.SyncHeroInfo syncInfo);
    public abstract void ApplySync(structure.SyncHeroInfo syncInfo);

    /// <summary>Takes away what it has made outside of its own object.</summary>
    public virtual void Dispose() => Owner.Equipment.Unsynchronize(this);

    /// <summary>None for what is no hero.</summary>
    public static KyBattleHeroControl? ControlOf(KyBattleObject? body) =>
        body is KyBattleHero && body != null ? KyBattleController.GetPlayerHero(body.Id) : null;

    protected void JoinOwner(KyBattleHeroControl owner)
    {
        Owner = owner;
        owner.Equipment.Synchronize(this);
    }

    /// <summary>Makes the model, in the colour and with the outline of the owner's team.</summary>
    protected SceneObject CreateModel(SceneObject template, Transform parent)
    {
        SceneObject model = Copy(template, parent.Position, parent.Rotation, parent);
        KyBattleUtility.AdaptTeamColor(model, GroupColorId);
        m_BattleFxHeroExecSkillAura = model.AddComponent<KyBattleFxHeroExecSkillAura>();
        if (KyBattleFxSetupper.IsValid)
        {
            KyBattleFxSetupper colors = KyBattleFxSetupper.Instance;
            m_BattleFxHeroExecSkillAura.SetParam(Owner.UserId, colors.HeroExecSkillParam, colors.HeroExecSkillParamLow,
                colors.HeroExecSkillParamNonHdr, GroupId == (int)EGroupId.Blue);
        }
        if (KyBattleController.IsLobby()) KyLobbyUtility.SetMaterialOutlineParam(model.GetComponentInChildren<Renderer>());
        return model;
    }

    /// <summary>The outline glows while the owner's gauge is full.</summary>
    protected void UpdateAura(bool isEvent)
    {
        if (!isEvent && Owner.BattlePlayer.m_battlePlayerSkillGauge.GetFillRatio() >= 1) m_BattleFxHeroExecSkillAura.StartAura(false);
        else m_BattleFxHeroExecSkillAura.EndAura(false);
    }
}
