namespace Lanternwood.Game;

/// <summary>How many shots a volley has: single ones to the front and back, pairs to the sides and aslant.</summary>
public readonly record struct VolleyPattern(int Front = 0, int Slopes = 0, int Sides = 0, int BackSlopes = 0, int Back = 0) {
    /// <summary>The first five digits of a text, in the order of the fields.</summary>
    public static VolleyPattern Parse(string digits) {
        if (digits.Length < 5 || !digits.All(char.IsAsciiDigit)) throw new FormatException($"'{digits}' must be six digits");
        return new(digits[0] - '0', digits[1] - '0', digits[2] - '0', digits[3] - '0', digits[4] - '0');
    }

    /// <summary>Sideways offsets of parallel shots, one unit apart, from the middle outwards.</summary>
    public static float[] Offset(int count) {
        var offsets = new float[count];
        for (int i = 0; i < count; i++) {
            float distance = count % 2 == 0 ? i / 2 + 0.5f : (i + 1) / 2;
            offsets[i] = i % 2 == 0 ? -distance : distance;
        }
        return offsets;
    }

    /// <summary>Where each shot starts and how it is turned, for a volley that leaves <paramref name="distance"/> from its centre.</summary>
    public List<(Vector3 Position, Quaternion Rotation)> Shots(Vector3 center, Quaternion heading, float distance = 0) {
        var shots = new List<(Vector3, Quaternion)>();
        foreach (float x in Offset(Front)) Add(new(x, 0, distance), yaw: 0);
        // Both shots of a side pair share one offset.
        foreach (float z in Offset(2 * Sides).AsSpan(0, Sides)) {
            Add(new(distance, 0, z), yaw: 90);
            Add(new(-distance, 0, z), yaw: -90);
        }
        foreach (float x in Offset(Back)) Add(new(x, 0, -distance), yaw: 180);
        AddSlopes(Slopes, yaw: 0, distance);
        AddSlopes(BackSlopes, yaw: 180, -distance);
        return shots;

        void Add(Vector3 offset, float yaw) => shots.Add((center + Vector3.Transform(offset, heading), Space.Yaw(yaw) * heading));

        void AddSlopes(int pairs, float yaw, float reach) {
            int step = 90 / (pairs + 1);
            for (int i = 1; i <= pairs; i++) {
                float share = i * step / 90f;
                Add(new Vector3(share - 1, 0, share) * reach, yaw - i * step);
                Add(new Vector3(1 - share, 0, share) * reach, yaw + i * step);
            }
        }
    }
}
