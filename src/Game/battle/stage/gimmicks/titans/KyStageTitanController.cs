/*
 * Collects the assigned titans when it starts, then waits for the stage and registers itself for
 * synchronisation. FrameStep watches for the start of the game and fires each titan's start
 * trigger once.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Holds the titans of a stage, at most two, and starts them with the game.</summary>
public sealed class KyStageTitanController : Component
{
    public KyStageTitan? m_titanZazo, m_titanVuvod;

    private readonly List<KyStageTitan> m_titanList = [];
    private bool m_isBattleStart;

    public List<KyStageTitan> TitanList => m_titanList;

    /// <summary>
    /// Reads the fields, not the list, so it also answers before the list is filled; null for an
    /// unknown id or an unassigned titan.
    /// </summary>
    public KyStageTitan? GetTitan(int id) => (KyStageTitan.TITAN_ID)id switch
    {
        KyStageTitan.TITAN_ID.ZAZO => m_titanZazo,
        KyStageTitan.TITAN_ID.VUVOD => m_titanVuvod,
        _ => null,
    };

    public void StartBattle()
    {
        // StartBattle is public and FrameStep calls it too; the flag keeps the trigger from being
        // set twice.
        if (m_isBattleStart) return;
        m_isBattleStart = true;
        foreach (KyStageTitan titan in m_titanList) titan.trg_start();
    }

    public void ChangeMotion(int motionNo)
    {
        foreach (KyStageTitan titan in m_titanList) titan.int_motion = motionNo;
    }

    protected override IEnumerator StartRoutineStep()
    {
        if (m_titanZazo != null) m_titanList.Add(m_titanZazo);
        if (m_titanVuvod != null) m_titanList.Add(m_titanVuvod);
        // Without a battle the titans stay listed, but nothing is registered.
        if (!KyBattleController.IsValid) yield break;
        while (!KyBattleController.IsReadyStage()) yield return null;
        KyBattleController.RegistStageSyncObject(this);
    }

    protected override void FrameStep()
    {
        if (!m_isBattleStart && KyBattleController.IsValid && KyBattleController.IsGameStarted) StartBattle();
    }
}
