namespace Vandrix;

public sealed partial class KyBattleFxInOutEffect
{
    /// <summary>One way of coming or going.</summary>
    [TemplateRecord]
    public sealed class FxEffect
    {
        public float Duration;
        public VectorAnimation Scale = new(), Rotation = new(), Position = new();
        public FloatAnimation Alpha = new();

        /// <summary>In ascending time.</summary>
        public FxCreateEvent[] OtherEffectEvents = [];
        [NotInTemplate] public int OtherEffectEventIndex;

        public void Reset() => OtherEffectEventIndex = 0;

        /// <summary>The next event is the first one at or after the time; it stays what it is when all lie before.</summary>
        internal void SeekEvent(float time)
        {
            for (int i = 0; i < OtherEffectEvents.Length; i++)
            {
                if (OtherEffectEvents[i].Time < time) continue;
                OtherEffectEventIndex = i;
                return;
            }
        }
    }

    [TemplateRecord]
    public sealed class VectorAnimation
    {
        public bool IsEnabled;

        /// <summary>Over the part's progress; none goes evenly.</summary>
        public AnimationCurve? Curve;
        public Vector3 From, To;

        internal Vector3 At(float progress) => Maths.Lerp(From, To, Curve?.Evaluate(progress) ?? progress);
    }

    [TemplateRecord]
    public sealed class FloatAnimation
    {
        public bool IsEnabled;

        /// <summary>Over the part's progress; none goes evenly.</summary>
        public AnimationCurve? Curve;
        public float From, To;

        /// <summary>The alpha goes into the particles' first custom colour, not into the materials.</summary>
        public bool UseCustomAlpha;

        internal float At(float progress) => Maths.Lerp(From, To, Curve?.Evaluate(progress) ?? progress);
    }

    /// <summary>Plays the first out part by itself after a time.</summary>
    [TemplateRecord]
    public sealed class FxOutTimer
    {
        public bool IsEnabled;
        public float Time;
        public bool IsOutFromStart;
        [NotInTemplate] public float CurrentTime;
        [NotInTemplate] public bool IsComplete;

        public void Reset()
        {
            IsComplete = false;
            CurrentTime = 0;
        }
    }

    /// <summary>Another effect that appears at a time of a part.</summary>
    [TemplateRecord]
    public sealed class FxCreateEvent
    {
        public string Name = "";
        public float Time;
        public Vector3 Offset, Rotation, Scale = Vector3.One;

        /// <summary>Offset and scale grow with the scale that the effect was given.</summary>
        public bool IsRelativeInitialParent = true;
        public ParentType m_ParentType;

        public enum ParentType { World = 0, ThisParent = 1, ThisParentAndAttachPosition = 2, ThisParentSameOffset = 3 }
    }
}
