namespace Lanternwood.Engine;

/// <summary>
/// The parts of one model that clips move. Clips say changes to the pose in which the parts were built; what no clip moves
/// any more goes back to it.
/// </summary>
internal sealed class Rig(Node top) {
    [Flags]
    internal enum Moves { None, At = 1, Turn = 2, Size = 4 }

    internal sealed class Part {
        public required Node Node;
        public Vector3 RestAt, RestSize, FromAt, FromSize;
        public Quaternion RestTurn, FromTurn;
        /// <summary>What the clips of this frame say.</summary>
        public Vector3 At, Turn, Size;
        public Moves Now, Before;
    }

    internal sealed class Value {
        public required object Owner;
        public required Property Property;
        public Vector4 Rest;
        public bool Now, Before;
    }

    internal readonly record struct Bound(Track Track, Part? Part, Value? Value);

    private readonly Dictionary<AnimationClip, Bound[]> clips = [];
    private readonly List<Part> parts = [];
    private readonly List<Value> values = [];
    private float blendTime, blended;

    /// <summary>A part is gone: the model was exchanged.</summary>
    public bool Broken { get; private set; }

    /// <summary>From the pose of this moment into whatever the clips say, over some seconds.</summary>
    public void Blend(float seconds) {
        blendTime = seconds;
        blended = 0;
        if (seconds <= 0) return;
        foreach (var part in parts) {
            part.FromAt = Place(part.Node);
            part.FromTurn = part.Node.LocalRotation;
            part.FromSize = part.Node.LocalScale;
        }
    }

    public void Apply(AnimationClip clip, float time) {
        foreach (ref readonly var bound in Bind(clip).AsSpan()) {
            var track = bound.Track;
            if (bound.Value is { } value) {
                var now = track.At(time, clip.Length, value.Rest);
                value.Now = true;
                value.Property.Set(value.Owner, now);
                continue;
            }
            var part = bound.Part!;
            switch (track.Kind) {
                case TrackKind.At:
                    Put(ref part.At, track.At(time, clip.Length, Vector4.Zero), track.Axis);
                    part.Now |= Moves.At;
                    break;
                case TrackKind.Turn:
                    Put(ref part.Turn, track.At(time, clip.Length, Vector4.Zero), track.Axis);
                    part.Now |= Moves.Turn;
                    break;
                case TrackKind.Size:
                    Put(ref part.Size, track.At(time, clip.Length, Vector4.One), track.Axis);
                    part.Now |= Moves.Size;
                    break;
            }
        }
    }

    private static void Put(ref Vector3 to, Vector4 value, int axis) {
        if (axis < 0) to = value.AsVector3();
        else to[axis] = value[axis];
    }

    /// <summary>Moves the parts to what was applied since the last time.</summary>
    public void Write(float delta) {
        blended += delta;
        float share = blendTime <= 0 || blended >= blendTime ? 1 : Ease.InOutSine.At(blended / blendTime);
        foreach (var part in parts) {
            var moves = part.Now | part.Before;
            if (part.Node.Gone) Broken = true;
            else if (moves != Moves.None) {
                if ((moves & Moves.At) != 0) {
                    var to = part.RestAt + part.At;
                    SetPlace(part.Node, share == 1 ? to : Vector3.Lerp(part.FromAt, to, share));
                }
                if ((moves & Moves.Turn) != 0) {
                    var to = part.Turn == Vector3.Zero ? part.RestTurn : Space.Turn(part.Turn) * part.RestTurn;
                    part.Node.LocalRotation = share == 1 ? to : Quaternion.Slerp(part.FromTurn, to, share);
                }
                if ((moves & Moves.Size) != 0) {
                    var to = part.RestSize * part.Size;
                    part.Node.LocalScale = share == 1 ? to : Vector3.Lerp(part.FromSize, to, share);
                }
            }
            part.Before = share == 1 ? part.Now : moves;
            part.Now = Moves.None;
            part.At = part.Turn = Vector3.Zero;
            part.Size = Vector3.One;
        }
        foreach (var value in values) {
            if (value.Before && !value.Now) value.Property.Set(value.Owner, value.Rest);
            value.Before = value.Now;
            value.Now = false;
        }
    }

    /// <summary>Everything as it was built.</summary>
    public void Rest() {
        blendTime = 0;
        Write(0);
    }

    /// <summary>Finds what a clip moves; says once what is missing.</summary>
    public Bound[] Bind(AnimationClip clip) {
        if (clips.TryGetValue(clip, out var known)) return known;
        var bound = new List<Bound>();
        bool complain = clip.File is not null && !clip.Complained;
        clip.Complained = true;
        foreach (var track in clip.Tracks) {
            if (Find(track.Part) is not { } node) Miss($"has no part '{track.Part}'");
            else if (track.Kind != TrackKind.Field) bound.Add(new(track, PartOf(node), null));
            else if (ValueOf(node, track.Field) is { } value) bound.Add(new(track, null, value));
            else Miss($"has no value '{track.Field}' on '{track.Part}'");
        }
        // A bare model on show has nobody to call.
        if (top.ComponentList.Exists(c => Operations.Of(c.GetType()).Count > 0))
            foreach (var call in clip.Events) {
                if (!Knows(call)) Miss($"has no operation '{call.Operation}'");
            }
        return clips[clip] = [.. bound];

        bool Knows(ClipEvent call) => top.ComponentList.Exists(c => Operations.Find(c.GetType(), call.Operation, call.Argument) is not null);
        void Miss(string what) {
            if (complain) Resources.ReportError(clip.File!, clip.Line, $"{clip.Name}: {top.Name} {what}");
        }
    }

    private Node? Find(string name) {
        return name == "." ? top : top.Find(name) ?? (name.Contains('/') ? null : Below(top));

        Node? Below(Node node) {
            for (int i = 0; i < node.Children.Count; i++) {
                var child = node.Children[i];
                if (child.Name == name) return child;
                if (Below(child) is { } found) return found;
            }
            return null;
        }
    }

    private Part PartOf(Node node) {
        var part = parts.Find(p => p.Node == node);
        if (part is not null) return part;
        part = new Part { Node = node, RestAt = Place(node), RestTurn = node.LocalRotation, RestSize = node.LocalScale, Size = Vector3.One };
        (part.FromAt, part.FromTurn, part.FromSize) = (part.RestAt, part.RestTurn, part.RestSize);
        parts.Add(part);
        return part;
    }

    private Value? ValueOf(Node node, string name) {
        object owner = node;
        var property = name == "active" ? Property.Active : null;
        int dot = name.IndexOf('.');
        for (int i = 0; i < node.ComponentList.Count && property is null; i++) {
            var component = node.ComponentList[i];
            if (dot > 0 && component.GetType().Name != name[..dot]) continue;
            property = Property.Of(component.GetType(), name[(dot + 1)..]);
            owner = component;
        }
        if (property is null) return null;
        var value = values.Find(v => v.Owner == owner && v.Property == property);
        if (value is null) values.Add(value = new Value { Owner = owner, Property = property, Rest = property.Get(owner) });
        return value;
    }

    /// <summary>A widget's place follows its anchors, so only its distance from them is ours.</summary>
    private static Vector3 Place(Node node) => node.Rect is { } rect ? new(rect.AnchoredPosition, 0) : node.LocalPosition;
    private static void SetPlace(Node node, Vector3 place) {
        if (node.Rect is { } rect) rect.AnchoredPosition = place.AsVector2();
        else node.LocalPosition = place;
    }
}
