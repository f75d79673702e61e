import {
  LinearFilter,
  MeshLambertMaterial,
  RepeatWrapping,
  SRGBColorSpace,
  TextureLoader,
  Vector3,
} from 'three';

/** What the one material is told for each frame. `clearing` is x, z and radius. */
export const AIR = {
  clearing: { value: new Vector3() },
  /** As shown, not linear, so that far hills melt into the painted sky. */
  haze: { value: new Vector3() },
  /** From and to which distance the haze thickens. */
  hazeReach: { value: new Vector3() },
};

const DEVELOP = `
vec2 away = inWorld.xz - clearing.xy;
float ragged = 1. + .07 * sin(inWorld.x * .9 + inWorld.z * .5) + .05 * sin(inWorld.z * 1.3 - inWorld.x * .4);
float murk = smoothstep(clearing.z * .7, clearing.z * 1.15 + .6, length(away) * ragged);
vec3 lit = outgoingLight;
// In the Murk the windows go out.
float dimmed = dot(lit, vec3(.3, .55, .15)) * max(.04, 1. - 4. * totalEmissiveRadiance.r);
lit = mix(lit, dimmed * vec3(.15, .16, .34) + lit * .03 + vec3(.006, .008, .024), murk);
// The studio's curve, so that films and pictures agree.
lit = clamp(mix(lit, 1. - .5 * exp((.5 - lit) * 1.7), step(.5, lit)), 0., 1.);
lit = mix(lit, lit * lit * (3. - 2. * lit), .22);
lit = max(mix(vec3(dot(lit, vec3(.2126, .7152, .0722))), lit, 1.08), 0.);
float far = smoothstep(hazeReach.x, hazeReach.y, length(vViewPosition));
gl_FragColor = vec4(mix(sRGBTransferOETF(vec4(lit, 1.)).rgb, haze, far), 1.);`;

async function texture(name: string) {
  const loaded = await new TextureLoader().loadAsync(`/${name}.png`);
  const sampling = { wrapS: RepeatWrapping, minFilter: LinearFilter, generateMipmaps: false };
  return Object.assign(loaded, { flipY: false, colorSpace: SRGBColorSpace }, sampling);
}

/** Far plainer than the studio's, since a film needs a thousand pictures. */
export async function makePaint(): Promise<MeshLambertMaterial> {
  const paint = new MeshLambertMaterial({
    map: await texture('colours'),
    emissive: '#fff',
    emissiveIntensity: 0.45,
    emissiveMap: await texture('lights'),
  });
  paint.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, AIR);
    shader.vertexShader = `varying vec3 inWorld;\n${shader.vertexShader}`.replace(
      '#include <fog_vertex>',
      'inWorld = (modelMatrix * vec4(transformed, 1.)).xyz;',
    );
    shader.fragmentShader =
      `varying vec3 inWorld; uniform vec3 clearing, haze, hazeReach;\n${shader.fragmentShader}`.replace(
        '#include <colorspace_fragment>',
        DEVELOP,
      );
  };
  return paint;
}
