/*
 * Watches a hero from frame to frame and shows a particle burst on it each time an unleash starts.
 * The state table begins in Setup, which waits for the hero's link, and then goes back and forth
 * between Wait and Running as IsInUnleash changes. EndBattle leads from either of these to Empty,
 * where nothing is watched until Rematch. The burst hides on its own timer, whatever the state.
 */
namespace Vandrix;

/// <summary>Shows a burst in the colour of the equipped card whenever its hero's unleash begins.</summary>
public sealed class KyBattleFxHeroUnleash : YbComponent
{
    private const float BurstSeconds = 2;

    private readonly YbStateTableTask<EMainState, EMainStateEvent> m_mainStateTableTask = new(EMainState.Exception, EMainState.Ignore);
    private KyBattlePlayer? m_battlePlayerLink;
    private SceneObject? m_goEffect;
    private Routine? m_hiding;

    public enum EMainState { Exception = 0, Empty = 1, Setup = 2, Wait = 3, Running = 4, Ignore = 5 }
    public enum EMainStateEvent { Rematch = 0, EndSetup = 1, StartUnleash = 2, EndUnleash = 3, EndBattle = 4 }

    private bool IsLinked => m_battlePlayerLink is not null && m_battlePlayerLink.IsHeroControllerLinked();
    /// <summary>
    /// The link is checked first, so a hero that is no longer linked reads as not in unleash, and
    /// AwaitEnd leaves Running.
    /// </summary>
    private bool IsInUnleash => IsLinked && m_battlePlayerLink!.m_heroControlLink.IsInUnleash;

    /// <param name="template">none: nothing shows</param>
    public void SetParam(KyBattlePlayer player, SceneObject? template)
    {
        m_battlePlayerLink = player;
        if (template == null) return;
        m_goEffect = Copy(template);
        YbUtility.SetTransformParent(m_goEffect.Transform, player.m_heroLink.Transform);
        m_goEffect.SetActive(false);
    }

    public void Rematch() => m_mainStateTableTask.TransitionState(EMainStateEvent.Rematch);
    public void EndBattle() => m_mainStateTableTask.TransitionState(EMainStateEvent.EndBattle);

    protected override void _onAwake()
    {
        YbStateTableTask<EMainState, EMainStateEvent> table = m_mainStateTableTask;
        table.RegistStateTransition(EMainState.Empty, EMainStateEvent.Rematch, EMainState.Setup);
        table.RegistStateTransition(EMainState.Setup, EMainStateEvent.EndSetup, EMainState.Wait);
        table.RegistStateTransition(
            EMainState.Wait, EMainStateEvent.StartUnleash, EMainState.Running, EMainStateEvent.EndBattle, EMainState.Empty);
        table.RegistStateTransition(
            EMainState.Running, EMainStateEvent.EndUnleash, EMainState.Wait, EMainStateEvent.EndBattle, EMainState.Empty);
        table.RegistStateTask(EMainState.Setup, null, null, AwaitHero, null);
        table.RegistStateTask(EMainState.Wait, null, null, AwaitUnleash, null);
        table.RegistStateTask(EMainState.Running, null, null, AwaitEnd, null);
        // Starting in Setup, the first battle needs no Rematch; the state lasts until SetParam has
        // given a player whose hero is linked.
        table.SetInitialState(EMainState.Setup);
    }

    protected override void FrameStep() => m_mainStateTableTask.Update(KyGameTimer.Game.deltaTime);

    protected override void _onDestroy()
    {
        m_battlePlayerLink = null;
        m_mainStateTableTask.Dispose();
    }

    private void AwaitHero(float dt)
    {
        if (IsLinked) m_mainStateTableTask.TransitionState(EMainStateEvent.EndSetup);
    }

    private void AwaitUnleash(float dt)
    {
        if (!IsInUnleash) return;
        // The colour is read as each unleash starts, so a card changed in between tints the next
        // burst. The move to Running keeps the burst from starting again on the following frames.
        if (m_goEffect != null) ShowBurst(m_goEffect, m_battlePlayerLink!.GetCurrentEquipAttributeColor());
        m_mainStateTableTask.TransitionState(EMainStateEvent.StartUnleash);
    }

    private void AwaitEnd(float dt)
    {
        if (!IsInUnleash) m_mainStateTableTask.TransitionState(EMainStateEvent.EndUnleash);
    }

    /// <summary>A burst that still shows begins anew and has its full time.</summary>
    private void ShowBurst(SceneObject burst, Color color)
    {
        YbUtility.SetParticleColor(burst, color);
        // The older timer must go: with one burst at 0 seconds and another at 1.5, it would hide
        // the second at 2, after only half a second.
        StopRoutine(m_hiding);
        // Switching on alone would change nothing for a burst that is still active.
        burst.SetActive(false);
        burst.SetActive(true);
        m_hiding = StartRoutine(HideLater(burst));
    }

    private static System.Collections.IEnumerator HideLater(SceneObject burst)
    {
        yield return new WaitSeconds(BurstSeconds);
        YbUtility.SetIsSceneObjectActive(burst, false);
    }
}
