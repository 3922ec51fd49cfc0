/*
 * When a collider enters the trigger, TriggerEnterStep asks MayPlayFor whether it counts, lets
 * Choose draw one entry by weight, and has Play start it at this object or at the invoking hero.
 * The id that Play returns is kept for each collider, so that a later entry can find out whether
 * that sound is still running. SetInvokeHero must have been called before OnlyInvoker or
 * OnlyOtherPlayers can let anything through.
 */
namespace Vandrix;

/// <summary>Plays one of several sounds, by their weights, when a battle object steps into its trigger.</summary>
public sealed class KyBattleFxTriggerPlaySe : Component
{
    public List<PlaySeParam> m_seList = [];
    public TargetType m_targetType;
    public PlaySePosition m_playSePosition;

    /// <summary>Who is still hearing its sound gets no second one.</summary>
    public bool m_isDisallowDuplicatePlaySe;
    public bool m_isCheckHeight;
    public List<int> m_targetHeroIds = [];

    /// <summary>
    /// The last sound id by collider InstanceId. It is filled only while
    /// m_isDisallowDuplicatePlaySe is set.
    /// </summary>
    private readonly Dictionary<int, int> m_seIdByColliderId = [];
    private float m_weightTotal;
    private KyBattleHero? m_invokeBattleHero;

    public enum TargetType { All = 0, OnlyInvoker = 1, OnlyOtherPlayers = 2, OnlyTargetHero = 3 }
    public enum PlaySePosition { ThisObject = 0, Invoker = 1 }

    public bool EnablePlaySe { get; set; } = true;

    /// <summary>Hears of each chosen entry, whether it made a sound or not.</summary>
    public Action<PlaySeParam>? OnPlaySe { get; set; }

    public void SetInvokeHero(KyBattleHero? hero) => m_invokeBattleHero = hero;

    /// <summary>
    /// Summed once, so entries or weights changed after the start do not alter the range Choose
    /// draws from.
    /// </summary>
    protected override void StartStep() => m_weightTotal = m_seList.Sum(static entry => entry.weight);

    protected override void TriggerEnterStep(Collider other)
    {
        if (m_seList.Count == 0 || !MayPlayFor(other)) return;
        PlaySeParam chosen = Choose();
        Transform place =
            m_playSePosition == PlaySePosition.Invoker && m_invokeBattleHero != null ? m_invokeBattleHero.Transform : Transform;
        int id = Play(chosen, place.Position);
        // A voice gives -1 and is not remembered, so the duplicate check does not hold back
        // voices.
        if (id >= 0 && m_isDisallowDuplicatePlaySe) m_seIdByColliderId[other.InstanceId] = id;
        OnPlaySe?.Invoke(chosen);
    }

    private static int Play(PlaySeParam entry, Vector3 place)
    {
        if (entry.seName.Length > 0) return KyAudioManager.PlaySe3D(entry.seName, place, 0, 0, false, false, null, -1, -1);
        if (entry.seClip != null) return KyAudioManager.PlaySe3D(entry.seClip, place, 0, 0, false, false, null, -1, -1);
        if (entry.voiceName.Length > 0) KyAudioManager.PlayVoice3D(entry.voiceName, place, 0, 0, null, false, 0, 0, false, 0);
        return -1;
    }

    private bool MayPlayFor(Collider other)
    {
        if (!EnablePlaySe || other.SceneObject.Layer != LayerId.BattleObj) return false;
        var hero = other.GetComponent<KyBattleHero>();
        // The height is the hero's above this trigger, negative when below. Colliders without a
        // hero skip this check.
        if (m_isCheckHeight && hero != null && !hero.CheckHeight(hero.Transform.Position.Y - Transform.Position.Y)) return false;
        if (m_seIdByColliderId.TryGetValue(other.InstanceId, out int last) && KyAudioManager.IsPlayingSe(last)) return false;
        if (m_targetType == TargetType.All) return true;
        if (m_targetType == TargetType.OnlyTargetHero)
        {
            var control = other.GetComponent<KyBattleHeroControl>();
            return control != null && m_targetHeroIds.Contains(control.HeroId);
        }
        if (hero == null || m_invokeBattleHero == null) return false;
        // Both sides must agree: OnlyInvoker needs equal ids, while OnlyOtherPlayers makes the
        // right side false and so needs different ones.
        return (hero.Id == m_invokeBattleHero.Id) == (m_targetType == TargetType.OnlyInvoker);
    }

    private PlaySeParam Choose()
    {
        // With weights 1 and 3 the draw lies between 0 and 4: 0.5 falls to -0.5 at the first
        // entry, 2.5 falls to 1.5 and then to -1.5 at the second.
        float rest = Randoms.Range(0, m_weightTotal);
        foreach (PlaySeParam entry in m_seList)
        {
            rest -= entry.weight;
            if (rest <= 0) return entry;
        }
        // Reached when rounding leaves a small rest after the last entry. The caller has ruled out
        // an empty list.
        return m_seList[0];
    }

    /// <summary>The first that is set of name, clip and voice is played.</summary>
    [TemplateRecord]
    public sealed class PlaySeParam
    {
        public string seName = "";
        public AudioClip? seClip;
        public string voiceName = "";
        public float weight;
    }
}
