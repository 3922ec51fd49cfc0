/*
 * Holds one clip of an AnimationPlayer with the playback, weight and fade values wanted for it.
 * Init builds the clip's graph node and resets these values. Later changes to enable, weight and
 * speed are only noted with a dirty flag, and the player's Advance hands them to the node or the
 * mixer, whereas SetStateTime writes to the node directly. SetFade prepares a fade that Advance
 * then moves on frame by frame.
 */
namespace Vandrix;

public sealed partial class AnimationPlayer
{
    /// <summary>A clip under a name, with how much of it shows.</summary>
    [TemplateRecord]
    public sealed class AnimationState
    {
        public string name = "";
        public AnimationClip? clip;

        /// <summary>In seconds, as last read or set.</summary>
        [NotInTemplate] public float time;
        [NotInTemplate] public float duration;
        [NotInTemplate] public ClipNode? clipPlayable;

        /// <summary>The clip plays.</summary>
        [NotInTemplate] public bool enable;
        [NotInTemplate] public bool enableDirty;
        [NotInTemplate] public float weight;
        [NotInTemplate] public bool weightDirty;
        [NotInTemplate] public bool fading;

        /// <summary>In weight a second.</summary>
        [NotInTemplate] public float fadeSpeed;
        [NotInTemplate] public float targetWeight;
        [NotInTemplate] public bool speedDirty;

        /// <summary>Without effect, like the next one: clips move bones alone.</summary>
        public bool applyFootIK;
        public bool applyPlayableIK;
        [NotInTemplate] public bool isLooping;

        /// <summary>Called in every frame in which a clip that does not loop is at its end.</summary>
        [NotInTemplate] public Action? endCallback;
        private float m_speed = 1;

        [TemplateField]
        public float speed
        {
            get => m_speed;
            // Marks the speed as changed even when the value is the same; Advance passes it to the
            // node.
            set => (m_speed, speedDirty) = (value, true);
        }

        /// <summary>
        /// The duration is 0 until Init has run with a clip, hence the guard against dividing by
        /// it.
        /// </summary>
        public float normalizedTime => duration == 0 ? 0 : time / duration;

        public void Init(AnimationGraph? graph, bool enable, float weight)
        {
            // Without a clip no node is made, and the player's FrameStep passes over the state.
            if (clip == null) return;
            if (graph is { IsValid: true })
            {
                clipPlayable = new ClipNode(graph, clip);
                if (!clip.IsLooping) clipPlayable.Duration = clip.Length;
            }
            (duration, isLooping) = (clip.Length, clip.IsLooping);
            SetEnable(enable, false);
            // Needs no dirty flag, as the player's Connect gives the weight to the mixer itself.
            SetWeight(weight, false);
            ResetFade();
        }

        public void SetStateTime(float t)
        {
            time = t;
            if (clipPlayable is not null) clipPlayable.Time = t;
        }

        public void SetEnable(bool enable, bool enableDirty) => (this.enable, this.enableDirty) = (enable, enableDirty);
        public void SetWeight(float weight, bool weightDirty) => (this.weight, this.weightDirty) = (weight, weightDirty);
        public void ResetFade() => (fading, fadeSpeed) = (false, 0);

        public void SetFade(float targetWeight, float fadeTime)
        {
            fading = weight != targetWeight;
            // From weight 0.25 to 1 in 0.5 s the speed is 0.75 / 0.5 = 1.5. A time of 0 cannot be
            // divided by, so the weight jumps to its target instead.
            if (fadeTime != 0) fadeSpeed = MathF.Abs(weight - targetWeight) / fadeTime;
            else
            {
                fading = false;
                SetWeight(targetWeight, true);
            }
            this.targetWeight = targetWeight;
        }

        public void SetEndCallback(Action callback) => endCallback = callback;
        public void ClearEndCallback() => endCallback = null;
    }
}
