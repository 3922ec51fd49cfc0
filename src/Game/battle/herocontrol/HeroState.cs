namespace Vandrix;

/// <summary>The rows of the tables that hold while the animation is in its present state.</summary>
public sealed class HeroState(KyBattleHeroControl control) : HeroTopic(control)
{
    private KyMasterDataHeroStateRecord? m_curState, m_prevState;
    private KyMasterDataHeroMoveRecord? m_curMove;
    private int m_curStateTagHashUpdateState, m_prevStateTagHashUpdateState;

    public KyMasterDataHeroStateRecord? Row => m_curState;
    public KyMasterDataHeroMoveRecord? Move => m_curMove;

    /// <summary>Whether a blow may throw the hero. Between two cards of a chain the first one's protection goes on.</summary>
    public bool CanLargeDamage
    {
        get
        {
            bool isBetweenCards = m_prevStateTagHashUpdateState == KyBattleHeroBase.SkillHash
                && m_curStateTagHashUpdateState == KyBattleHeroBase.IdleHash
                && Control.Cards.IsQueued;
            return (isBetweenCards ? m_prevState : m_curState) is not { can_ldamage: false };
        }
    }

    /// <summary>A state that the table does not know leaves the last one's rules in force.</summary>
    public void UpdateState()
    {
        int tagHash = Hero.GetStateTagHash();
        if (FindRow(tagHash) is not { } state) return;
        KyMasterDataHeroMoveRecord? move = KyMasterDataHeroMove.GetById((int)Control.MoveTypeOf(state));
        if (move is not null) Apply(move);
        Control.ApplyCameraOf(state);
        if (Hero.IsPreSpecialAttaking() && !Hero.IsSpecialAttaking()) Control.Copy.EndSpecial();
        m_prevState = m_curState;
        m_prevStateTagHashUpdateState = m_curStateTagHashUpdateState;
        m_curState = state;
        m_curMove = move;
        m_curStateTagHashUpdateState = tagHash;
        Apply(state);
        if (!Control.IsKnockedAbout && !Hero.IsDashDamaging()) Control.Pushes.EndTransport();
        Rule.EnterState();
        if (Rule.SpecialInActs && Hero.IsSpecialAttaking() && Hero.IsPreSpecialAttaking())
            KyBattleController.SpecialAttackStateUpdate(Control, false);
        Control.Targets.Mark(null);
    }

    /// <summary>By the name of the state that has begun, or else by its tag.</summary>
    private KyMasterDataHeroStateRecord? FindRow(int tagHash)
    {
        bool isFirst = m_curState is null;
        KyMasterDataHeroStateRecord? row = isFirst || Hero.TrigChangeState()
            ? KyMasterDataHeroState.GetById(Control.HeroId, Hero.GetStateHash())
            : null;
        return row is null && (isFirst || Hero.TrigChangeStateTag()) ? KyMasterDataHeroState.GetById(Control.HeroId, tagHash) : row;
    }

    private void Apply(KyMasterDataHeroMoveRecord move)
    {
        Control.m_agent.Speed = Control.OwnSpeed(move.move_max);
        Control.m_agent.Acceleration = move.move_acc;
        Control.m_agent.AngularSpeed = move.rot_max;
        Hero.SetRotationSpeed(move.rot_acc, move.rot_max);
        if (move.push_pow <= 0) return;
        Vector3 direction = Transform.TransformDirection(new Vector3(move.push_x, move.push_y, move.push_z)).Normalized();
        Control.Push(direction * move.push_pow, 0, aIsIgnorePushGuardBuff: true);
    }

    private void Apply(KyMasterDataHeroStateRecord state)
    {
        KyMasterDataHeroRecord hero = Control.HeroRecord;
        Hero.HeroAnimation.TargetLookIKWeight = state.lookat_weight;
        Hero.m_receivePushRate = state.receive_push_rate * hero.dmg_push_rate;
        Hero.m_receivePullRate = state.receive_pull_rate * hero.dmg_pull_rate;
        Hero.SetTargetDamageLayerWeight(state.damage_layer_weight);
        KyHeroFaceTextureController? face = Player.m_heroFaceTextureController;
        if (face != null) face.ResetFacial(0);
        if (state.visible_attack_area) Control.Marks.ResetHideTargetUIFlag(KyBattleHeroControl.HideTargetUIFlag.State);
        else Control.Marks.SetHideTargetUIFlag(KyBattleHeroControl.HideTargetUIFlag.State);
    }
}
