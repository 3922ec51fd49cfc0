using System.Runtime.CompilerServices;

namespace Protocol;

/// <summary>Lists: each occurrence of their field adds an element, or for numbers a packed run of them.</summary>
public ref partial struct WireReader
{
    public void Int32s(List<int> to)
    {
        if (Wire == 2)
            for (int after = Run(); More(after);) Add(to, (int)Varint(_at));
        else Add(to, Int32());
    }

    public void Int64s(List<long> to)
    {
        if (Wire == 2)
            for (int after = Run(); More(after);) Add(to, (long)Varint(_at));
        else Add(to, Int64());
    }

    public void Bools(List<bool> to)
    {
        if (Wire == 2)
            for (int after = Run(); More(after);) Add(to, Flag(Varint(_at)));
        else Add(to, Bool());
    }

    public void Floats(List<float> to)
    {
        if (Wire == 2)
            for (int after = Run(); More(after);)
            {
                _at--;                                       // to where the header of a single value would end
                Add(to, TakeFloat());
            }
        else Add(to, Float());
    }

    public void Enums<T>(List<T> to, Func<T, T> check) where T : struct, Enum
    {
        if (Wire == 2)
            for (int after = Run(); More(after);) Add(to, check(Unsafe.BitCast<int, T>((int)Varint(_at))));
        else Add(to, check(Unsafe.BitCast<int, T>(Int32())));
    }

    public void Texts(List<string> to) => Add(to, Text());

    private void Add<T>(List<T> to, T value)
    {
        if (to.Count == to.Capacity) Charge(2 * ObjectSize + (long)Unsafe.SizeOf<T>() * Math.Max(2 * to.Count, 4));
        to.Add(value);
        _longestList = Math.Max(_longestList, to.Count);
    }

    private int Run()
    {
        Charge(ObjectSize + 8);                              // an empty run makes a list too
        return Narrow();
    }

    /// <summary>Whether the packed run goes on; at its end the message around it, which ends at <paramref name="after"/>, does.</summary>
    private bool More(int after)
    {
        if (_at < _end) return true;
        _end = after;
        return false;
    }
}
