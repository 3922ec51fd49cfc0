/*
 * Looks numbers up by exact, case-sensitive name in a list walked from the front, so the first of
 * duplicate names wins.
 */
namespace Vandrix;

/// <summary>Named numbers that a template brings along.</summary>
public sealed class KyCustomDataStorage : Component
{
    public List<FloatPair>? floatValues;

    [TemplateRecord]
    public sealed class FloatPair
    {
        public string Name = "";
        public float Value;
    }

    public float Get(string name, float defaultValue)
    {
        // A null list counts as empty.
        if (floatValues is not null)
            foreach (FloatPair pair in floatValues)
                if (pair.Name == name) return pair.Value;
        return defaultValue;
    }
}
