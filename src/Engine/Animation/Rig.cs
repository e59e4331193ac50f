namespace Lanternwood.Engine;

/// <summary>
/// The parts of one model that clips move. Clips are relative to the rest pose, in which the parts were built; what no clip moves
/// any more returns to it.
/// </summary>
internal sealed class Rig(Node top) {
    [Flags]
    internal enum Channels { None, At = 1, Turn = 2, Size = 4 }

    internal sealed class Part {
        public required Node Node;
        public Vector3 RestPosition, RestScale, FromPosition, FromScale;
        public Quaternion RestRotation, FromRotation;
        /// <summary>The offsets that this frame's clips give.</summary>
        public Vector3 At, Turn, Size;
        public Channels Now, Before;
    }

    internal sealed class Value {
        public required object Owner;
        public required Property Property;
        public Vector4 Rest;
        public bool Now, Before;
    }

    internal readonly record struct Binding(Track Track, Part? Part, Value? Value);

    private readonly Dictionary<AnimationClip, Binding[]> clips = [];
    private readonly List<Part> parts = [];
    private readonly List<Value> values = [];
    private float blendTime, blended;

    /// <summary>A part is gone: the model was exchanged.</summary>
    public bool Broken { get; private set; }

    /// <summary>Cross-fades from the current pose to that of the clips.</summary>
    public void Blend(float seconds) {
        blendTime = seconds;
        blended = 0;
        if (seconds <= 0) return;
        foreach (var part in parts) {
            part.FromPosition = PositionOf(part.Node);
            part.FromRotation = part.Node.LocalRotation;
            part.FromScale = part.Node.LocalScale;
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
                    part.Now |= Channels.At;
                    break;
                case TrackKind.Turn:
                    Put(ref part.Turn, track.At(time, clip.Length, Vector4.Zero), track.Axis);
                    part.Now |= Channels.Turn;
                    break;
                case TrackKind.Size:
                    Put(ref part.Size, track.At(time, clip.Length, Vector4.One), track.Axis);
                    part.Now |= Channels.Size;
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
            var channels = part.Now | part.Before;
            if (part.Node.Gone) Broken = true;
            else if (channels != Channels.None) {
                if ((channels & Channels.At) != 0) {
                    var to = part.RestPosition + part.At;
                    SetPosition(part.Node, share == 1 ? to : Vector3.Lerp(part.FromPosition, to, share));
                }
                if ((channels & Channels.Turn) != 0) {
                    var to = part.Turn == Vector3.Zero ? part.RestRotation : Space.Turn(part.Turn) * part.RestRotation;
                    part.Node.LocalRotation = share == 1 ? to : Quaternion.Slerp(part.FromRotation, to, share);
                }
                if ((channels & Channels.Size) != 0) {
                    var to = part.RestScale * part.Size;
                    part.Node.LocalScale = share == 1 ? to : Vector3.Lerp(part.FromScale, to, share);
                }
            }
            part.Before = share == 1 ? part.Now : channels;
            part.Now = Channels.None;
            part.At = part.Turn = Vector3.Zero;
            part.Size = Vector3.One;
        }
        foreach (var value in values) {
            if (value.Before && !value.Now) value.Property.Set(value.Owner, value.Rest);
            value.Before = value.Now;
            value.Now = false;
        }
    }

    /// <summary>Returns to the rest pose.</summary>
    public void Rest() {
        blendTime = 0;
        Write(0);
    }

    /// <summary>Finds the nodes and values that a clip moves; logs missing ones once.</summary>
    public Binding[] Bind(AnimationClip clip) {
        if (clips.TryGetValue(clip, out var known)) return known;
        var bound = new List<Binding>();
        bool reportErrors = clip.File is not null && !clip.ErrorsReported;
        clip.ErrorsReported = true;
        foreach (var track in clip.Tracks) {
            if (Find(track.Part) is not { } node) ReportMissing($"has no part '{track.Part}'");
            else if (track.Kind != TrackKind.Field) bound.Add(new(track, PartOf(node), null));
            else if (ValueOf(node, track.Field) is { } value) bound.Add(new(track, null, value));
            else ReportMissing($"has no value '{track.Field}' on '{track.Part}'");
        }
        // A model without any operations, as in a menu, is not expected to receive events.
        if (top.ComponentList.Exists(c => Operations.Of(c.GetType()).Count > 0))
            foreach (var call in clip.Events) {
                if (!Knows(call)) ReportMissing($"has no operation '{call.Operation}'");
            }
        clips[clip] = [.. bound];
        return clips[clip];

        bool Knows(ClipEvent call) => top.ComponentList.Exists(c => Operations.Find(c.GetType(), call.Operation, call.Argument) is not null);
        void ReportMissing(string what) {
            if (reportErrors) Resources.ReportError(clip.File!, clip.Line, $"{clip.Name}: {top.Name} {what}");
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
        part = new Part {
            Node = node,
            RestPosition = PositionOf(node),
            RestRotation = node.LocalRotation,
            RestScale = node.LocalScale,
            Size = Vector3.One,
        };
        (part.FromPosition, part.FromRotation, part.FromScale) = (part.RestPosition, part.RestRotation, part.RestScale);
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
        if (value is not null) return value;
        value = new Value { Owner = owner, Property = property, Rest = property.Get(owner) };
        values.Add(value);
        return value;
    }

    /// <summary>A widget's place follows its anchors, so clips move its anchored position.</summary>
    private static Vector3 PositionOf(Node node) => node.Rect is { } rect ? new(rect.AnchoredPosition, 0) : node.LocalPosition;
    private static void SetPosition(Node node, Vector3 position) {
        if (node.Rect is { } rect) rect.AnchoredPosition = position.AsVector2();
        else node.LocalPosition = position;
    }
}
