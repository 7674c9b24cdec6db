using System.Collections;

namespace Rules;

/// <summary>Some cells around one, by their steps from it in tiles. The map goes through thousands of them a second, so that makes no garbage.</summary>
public readonly struct CellsBeside(MapCell middle, (int X, int Y)[] steps) : IEnumerable<MapCell>
{
    public Enumerator GetEnumerator() => new(middle, steps);

    IEnumerator<MapCell> IEnumerable<MapCell>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(MapCell middle, (int X, int Y)[] steps) : IEnumerator<MapCell>
    {
        private int _at = -1;

        public readonly MapCell Current => middle.Step(steps[_at].X, steps[_at].Y);

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++_at < steps.Length;

        public void Reset() => _at = -1;

        public readonly void Dispose() { }
    }
}
