/*
 * Decides what is seen and heard of a lounge hero, and adapts the inherited jet movement.
 * InitializeRenderer gathers the meshes, the shadow and, for a simple display, a copy of the
 * dummy, then hides another player's hero and its name. OnReceiveFirstSync brings back either the
 * dummy or the real mesh, so InitializeRenderer has to run before it. The sound overrides ask
 * IsSimpleDisplay before they pass a call on. MoveJet keeps IsMoveJetLocal, which SetRemotePos
 * reads.
 */
using battle;

namespace Vandrix;

// How a hero of the lounge is shown and heard, and how it is carried.
public sealed partial class KyLobbyHeroControl
{
    /// <summary>
    /// The dummy stays null unless the display is simple and a template was given; the root stays
    /// null unless both a renderer and the bones were found.
    /// </summary>
    private SceneObject? m_dummyHeroObject, m_heroMeshReferenceRoot;
    private KyBattleHeroShadow? m_heroShadow;

    /// <summary>The hero is shown as a stand-in, and is never heard.</summary>
    public bool IsSimpleDisplay { get; private set; }

    /// <summary>The first of its model.</summary>
    public SkinnedMeshRenderer? Renderer { get; private set; }
    public LodSwitcher? LodSwitcher { get; private set; }

    /// <summary>
    /// PlayLobbyMotion sets this value, so effects keep the attribute of the last motion until the
    /// next one.
    /// </summary>
    protected override EAttributeType SkillEffectAttribute => m_currentSkillAttribute;

    /// <summary>Another player's hero stays hidden until its first place is known.</summary>
    public void InitializeRenderer(bool aIsSimpleDisplay, SceneObject? aDummyHeroObjectTemplate)
    {
        IsSimpleDisplay = aIsSimpleDisplay;
        Renderer = GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true);
        LodSwitcher = GetComponentInChildren<LodSwitcher>(includeInactive: true);
        Transform? bones = m_hero.HeroAnimation.FindTransform("Character1_Reference");
        if (Renderer != null && bones != null) m_heroMeshReferenceRoot = bones.SceneObject;
        if (m_targetUi != null) m_heroShadow = m_targetUi.GetComponentInChildren<KyBattleHeroShadow>(includeInactive: true);
        if (aIsSimpleDisplay && aDummyHeroObjectTemplate != null) m_dummyHeroObject = Copy(aDummyHeroObjectTemplate, Transform);
        if (BattlePlayer.m_userType != EUserType.Other) return;

        // Hidden and locked at once, so that the camera's distance cannot bring a mesh back before
        // OnReceiveFirstSync unlocks it.
        SetRendererEnable(false, true);
        setShadowEnable(false);
        setDummyHeroObjectEnable(false);
        KyLobbyGuiPlayerNameManager.HidePlayerName(UserId);
    }

    /// <param name="aIsLock">the distance of the camera no longer changes it</param>
    public void SetRendererEnable(bool aIsEnable, bool aIsLock)
    {
        if (LodSwitcher != null)
        {
            LodSwitcher.Enabled = !aIsLock;
            foreach (SkinnedMeshRenderer renderer in LodSwitcher.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
                renderer.Enabled = aIsEnable;
        }
        // Switched even without a LodSwitcher, in which case no renderer is touched above.
        YbUtility.SetIsSceneObjectActive(m_heroMeshReferenceRoot, aIsEnable);
    }

    public void OnReceiveFirstSync()
    {
        // With a simple display the real mesh stays hidden and locked, and Initialize is not
        // called from here.
        if (IsSimpleDisplay) setDummyHeroObjectEnable(true);
        else
        {
            SetRendererEnable(true, false);
            if (!IsInitialized) Initialize();
        }
        setShadowEnable(true);
        KyLobbyGuiPlayerNameManager.ShowPlayerName(UserId);
    }

    public override void SendSE(string aName)
    {
        if (!IsSimpleDisplay) base.SendSE(aName);
    }

    public override void SendSE(
        Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        if (!IsSimpleDisplay) base.SendSE(aBase, aName, aPitch, aGroupId, ref aOffset, aIsAttach, aFlag);
    }

    public override void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach)
    {
        if (!IsSimpleDisplay) base.SendVoice(aName, aGroupId, aFlag, aBase, aIsAttach);
    }

    public override void SendVoice(int groupId, KyMasterDataSoundVoiceRecord? otherThanThis = null)
    {
        if (!IsSimpleDisplay) base.SendVoice(groupId, otherThanThis);
    }

    public override void SendFootStepSE(Transform? aBase, ref Vector3 aOffset)
    {
        if (!IsSimpleDisplay) base.SendFootStepSE(aBase, ref aOffset);
    }

    /// <summary>The height at which a jet holds a hero is each client's own.</summary>
    public override void SetRemotePos(Vector3 aPos, Vector3 aSpeed, float remoteElapsedTime)
    {
        // Either flag is enough. Only the height is replaced: told (3, 9, 4) while standing at
        // height 6, the hero is sent to (3, 6, 4).
        if (!IsLocalPlayer && (IsMoveJetLocal || IsMoveJetRemote)) aPos.Y = Position.Y;
        base.SetRemotePos(aPos, aSpeed, remoteElapsedTime);
    }

    protected override void MoveJet(ref Vector3 move, float dt)
    {
        base.MoveJet(ref move, dt);
        // Leaving the jet does not clear the flag; landing does. While the hero falls out of a
        // jet, its own height therefore still counts in SetRemotePos.
        if (Areas.IsInJet) IsMoveJetLocal = true;
        else if (m_hero.IsGround()) IsMoveJetLocal = false;
    }

    /// <summary>
    /// Inside a jet the given record is ignored and the brake of moving in air is used, or 0 if
    /// that record is missing.
    /// </summary>
    protected internal override float BrakeOf(KyMasterDataHeroMoveRecord move) =>
        Areas.IsInJet ? KyMasterDataHeroMove.GetById((int)MASTER_HERO_ID.MOVE_AIR)?.move_brake ?? 0 : base.BrakeOf(move);

    private void setShadowEnable(bool isEnable)
    {
        if (m_heroShadow != null) m_heroShadow.SceneObject.SetActive(isEnable);
    }

    private void setDummyHeroObjectEnable(bool isEnable) => YbUtility.SetIsSceneObjectActive(m_dummyHeroObject, isEnable);
}
