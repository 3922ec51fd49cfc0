namespace Vandrix;

// What a hero of the lounge does in a frame: as in a battle, unless its owner has fallen silent.
public sealed partial class KyLobbyHeroControl
{
    protected override void CheckActionBranch()
    {
        if (!IsManual && IsStopReceivingSyncHero())
        {
            CancelHeroAction();
            m_hero.HeroAction(false);
            m_hero.Idle();
            m_ignoreMoveAction = true;
            ForceMoveStop();
            IsRemoteInvisible = false;
            return;
        }
        base.CheckActionBranch();
    }

    /// <summary>The nearest player ahead. There are no enemies in the lounge.</summary>
    public override KyBattleObject? GetNearTargetObject()
    {
        KyBattleObject? nearest = null;
        float least = float.MaxValue;
        foreach (KyBattleObject obj in Search.GetArroundRangeTargetObject(KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_SEARCH_AREA).param1))
        {
            Vector3 way = obj.Transform.Position - Position;
            bool isMeant = obj.m_Type == battle.TARGET_TYPE.PLAYER && obj.Hp > 0 && Vector3.Dot(Transform.Forward, way) > 0;
            if (!isMeant || way.LengthSquared() >= least) continue;
            nearest = obj;
            least = way.LengthSquared();
        }
        return nearest;
    }
}
